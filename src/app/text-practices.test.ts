import { beforeEach, describe, expect, test } from 'vitest';

import { passages } from '../../server/course/passages';
import { TestLearner } from '../core/account/test-learner';
import { passageOf } from '../core/practice/text/text-state';
import { passageControllerProvider } from '../features/reading/passage/passage-controller';
import { translationEditorControllerProvider } from '../features/translate/editor/editor-controller';
import { openScreen } from './open-screen';

const passageId = String(passages[0]?.id);
const reading = passageControllerProvider(passageId);
const translation = translationEditorControllerProvider('nice-to-meet-you');

const practices = {
  'reading a text': {
    shelf: '/reading',
    passageId,
    place: reading,
    pageOf: ({ container }: TestLearner) => container.control(reading),
    emptyLevel: ['N3', 'No passages for this level yet'],
    name: /^友達のケンさん/,
    line: '私は留学生です。',
    field: 'Type the reading in romaji',
    typed: 'watashi no tomodachi',
    more: 'watashi no tomodachi wa ken san desu',
    verdict: '3 of 30 words correct',
  },
  'translating one': {
    shelf: '/translate',
    passageId: 'nice-to-meet-you',
    place: translation,
    pageOf: ({ container }: TestLearner) => container.control(translation),
    emptyLevel: ['N2', 'No passages here yet'],
    name: /^Nice to meet you/,
    line: "I'm Indonesian.",
    field: 'Your Japanese translation',
    typed: '私はサリです。',
    more: '私はインドネシア人です。名前はサリです。',
    verdict: 'words compared with the reference',
  },
} as const;

describe.each(Object.entries(practices))('%s', (_, practice) => {
  const { shelf, field, typed, more, verdict } = practice;
  const checks = `/api${shelf}/check`;
  let learner: TestLearner;
  let page: ReturnType<typeof practice.pageOf>;

  beforeEach(async () => {
    learner = await TestLearner.signedIn();
  });

  async function open(): Promise<() => void> {
    const close = learner.container.subscribe(practice.place, () => {});
    page = practice.pageOf(learner);
    await learner.settle();
    return close;
  }

  async function check(text: string) {
    const work = page.submit(text);
    await learner.settle();
    await work;
  }

  test('what is typed is kept when the learner rests, and when the page is left', async () => {
    const close = await open();
    page.draftChanged(typed);
    page.draftChanged(more);
    expect(page.state.draft.text).toBe('');
    close();
    await learner.settle();
    await open();
    expect(page.state.draft.text).toBe(more);
  });

  test('whoever signs in goes on with what they typed as a guest', async () => {
    learner = await TestLearner.begin();
    await open();
    page.draftChanged(typed);
    await learner.device.clock.pass(1000);
    await learner.signIn();
    page = practice.pageOf(learner);
    expect(page.state.draft.text).toBe(typed);
  });

  test('a text that never came can be asked for again', async () => {
    learner.goTo('none');
    await open();
    expect(page.state.session).toMatchObject({ phase: 'setup', failure: { is: 'network' } });
    learner.goTo('wifi');
    page.retry('');
    await learner.settle();
    expect(passageOf<unknown>(page.state)).not.toBeNull();
  });

  test('behind a tunnel the text is new again, and what may be half typed waits for its learner', async () => {
    (await open())();
    learner.goTo('none');
    await learner.open();
    await open();
    await check(typed);
    const failed = { phase: 'running', failure: { is: 'network' } };
    expect(page.state).toMatchObject({ stale: { kind: 'offline' }, session: failed });
    learner.goTo('wifi');
    await learner.settle();
    expect(page.state).toMatchObject({ stale: null, check: null, session: { failure: null } });
    learner.goTo('none');
    await check(typed);
    learner.goTo('wifi');
    page.retry(more);
    await learner.settle();
    expect(page.state.check).toMatchObject({ attemptCount: 1, persisted: true });
  });

  test('a session that the server has ended begins anew', async () => {
    await open();
    const body = { ok: false, code: 'SESSION_EXPIRED' };
    await learner.device.tellServer('faults', { path: checks, status: 404, body });
    await check(typed);
    expect(page.state.session).toMatchObject({
      phase: 'halted',
      status: { recovery: 'restart' },
    });
    page.retry(typed);
    await learner.settle();
    expect(page.state.session).toMatchObject({ phase: 'running', status: null });
    await check(typed);
    expect(page.state.check).toMatchObject({ attemptCount: 1 });
  });

  test('two presses send one attempt, and blanks none', async () => {
    await open();
    await check('  \n');
    await Promise.all([page.submit(typed), page.submit(typed), learner.settle()]);
    expect(await learner.device.received(checks)).toHaveLength(1);
  });

  test('an attempt whose reply was lost counts once, also after a new start; another one, or the same given anew, counts again', async () => {
    const close = await open();
    learner.device.loseNextAnswer();
    await check(typed);
    expect(page.state).toMatchObject({
      check: null,
      session: { phase: 'running', failure: { is: 'network' } },
    });
    close();
    await learner.open();
    await open();
    await check(page.state.draft.text);
    expect(page.state.check).toMatchObject({ attemptCount: 1, isNewBest: true });
    page.startOver();
    learner.device.loseNextAnswer();
    await check(typed);
    page.retry(more);
    await learner.settle();
    expect(page.state.check).toMatchObject({ attemptCount: 3, isNewBest: true });
  });

  test('what cannot be judged in a tunnel stays written, and is judged behind it', async () => {
    const screen = await openScreen(learner, `${shelf}/${practice.passageId}`);
    learner.goTo('none');
    await screen.fill(field, typed);
    await screen.press('Check');
    await screen.see(/Scoring needs a connection .* stays on this device/);
    expect(screen.value(field)).toBe(typed);
    learner.goTo('wifi');
    await screen.press('Check');
    await screen.see(verdict);
    expect(screen.text).not.toContain('Scoring needs');
  });

  test('while the server is closed, nobody is told to find a connection', async () => {
    const screen = await openScreen(learner, `${shelf}/${practice.passageId}`);
    await screen.fill(field, typed);
    const closed = { status: 503, body: { ok: false, error: 'MAINTENANCE' } };
    await learner.device.tellServer('faults', { path: checks, ...closed });
    await screen.press('Check');
    await screen.see('Maintenance in progress');
    expect(screen.text).not.toContain('needs a connection');
    expect(screen.value(field)).toBe(typed);
  });

  test('what was begun can be gone on with after a restart without a connection', async () => {
    const at = `${shelf}/${practice.passageId}`;
    const before = await openScreen(learner, at);
    await before.fill(field, typed);
    await before.pass(1000);
    learner.goTo('none');
    await learner.open();
    const screen = await openScreen(learner, at);
    await screen.see("You're offline. This is what last loaded.");
    await screen.see(practice.line);
    expect(screen.value(field)).toBe(typed);
    learner.goTo('wifi');
    await screen.press('Check');
    await screen.see(verdict);
    expect(screen.text).not.toContain("You're offline");
  });

  test('a shelf says what it lacks, and a guest what is not kept', async () => {
    const guest = await TestLearner.begin();
    guest.goTo('none');
    const screen = await openScreen(guest, shelf);
    await screen.see("You're offline");
    guest.goTo('wifi');
    await screen.see("You're trying Velunkora as a guest");
    const [level, nothing] = practice.emptyLevel;
    await screen.press(level);
    await screen.see(nothing);
    await screen.press('N5');
    await screen.press(practice.name);
    await screen.fill(field, typed);
    await screen.press('Check');
    await screen.see(new RegExp(`${verdict} .*This result wasn't saved`));
    expect(screen.text).not.toMatch(/New best|XP earned|Reveal reference/);
    await screen.press('Sign in to save');
    expect(screen.location).toBe('/auth/login');
  });
});
