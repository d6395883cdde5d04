import '../design/base.css';
import { useEffect, useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { AnswerChoiceGroup } from '../design/components/answer-choice-group';
import { ApiFailure } from '../network/failure';
import { clockProvider } from '../platform/clock';
import { HeldClock } from '../platform/held-clock';
import { RouterScope } from '../router/context';
import { Router } from '../router/router';
import { RouterView } from '../router/view';
import { Container } from '../state/container';
import { override } from '../state/provider';
import { ProviderScope } from '../state/react';
import { PracticeFrame, type PracticeFrameProps } from './practice-frame';
import { SessionDeadline } from './practice-session';
import { practiceStatusShapeOf } from './practice-status';

const leave = vi.fn();
const recover = vi.fn();
let clock: HeldClock;
let change: (props: Partial<PracticeFrameProps>) => void;

function Practice() {
  const [props, setProps] = useState<Partial<PracticeFrameProps>>({});
  useEffect(() => {
    change = (next) => setProps((now) => ({ ...now, ...next }));
  }, []);
  return (
    <PracticeFrame title="Quiz" phase="running" onExit={leave} onRecovery={recover} {...props}>
      {props.children ?? <input aria-label="Answer" />}
    </PracticeFrame>
  );
}

const TallQuestion = () => (
  <>
    <input aria-label="Answer" />
    <div style={{ height: 3000 }} />
    <button type="button">Finish</button>
  </>
);

beforeEach(async () => {
  vi.clearAllMocks();
  clock = new HeldClock();
  const router = new Router({ places: { '/': { branch: 0 } }, roots: ['/'] });
  await render(
    <ProviderScope container={new Container([override(clockProvider, () => clock)])}>
      <RouterScope router={router}>
        <RouterView shell={({ children }) => children} screen={() => <Practice />} />
      </RouterScope>
    </ProviderScope>,
  );
});

const closeButton = page.getByRole('button', { name: 'Leave this session?' });
const question = page.getByRole('dialog', { name: 'Leave this session?' });

test('who has something to lose is asked before leaving', async () => {
  await closeButton.click();
  expect(leave).toHaveBeenCalledTimes(1);
  change({ confirmLeave: true });
  await expect.element(closeButton).toBeVisible();
  for (const answer of ['Keep going', 'Leave']) {
    await closeButton.click();
    await expect.element(question).toBeVisible();
    expect(leave).toHaveBeenCalledTimes(1);
    await question.getByRole('button', { name: answer, exact: true }).click();
    await expect.element(question).not.toBeInTheDocument();
  }
  expect(leave).toHaveBeenCalledTimes(2);
});

test('the countdown follows the server, also after the phone has slept', async () => {
  const hour = 3_600_000; // the device's clock is an hour slow
  const serverNow = () => clock.now() + hour;
  const over = vi.fn();
  const deadline = new SessionDeadline({ anchor: serverNow(), window: 180_000 });
  change({ deadline, clock: serverNow, onDeadlinePassed: over });
  const timer = page.getByRole('timer');
  await expect.element(timer).toHaveTextContent('3:00');
  await clock.pass(59_000);
  await expect.element(timer).toHaveTextContent('2:01');
  clock.set(clock.now() + 10 * 60_000);
  expect(over).not.toHaveBeenCalled();
  document.dispatchEvent(new Event('visibilitychange'));
  await expect.element(timer).toHaveTextContent('0:00');
  expect(over).toHaveBeenCalledTimes(1);
  await clock.pass(1000);
  await expect.poll(() => over.mock.calls.length).toBe(2);
});

test('what was typed survives a load', async () => {
  const answer = page.getByRole('textbox', { name: 'Answer' });
  await answer.fill('たべる');
  change({ phase: 'loading' });
  await expect.element(answer).not.toBeInTheDocument();
  change({ phase: 'running' });
  await expect.element(answer).toHaveValue('たべる');
});

test('enlarged four times, a page scrolls before its question gets too little room', async () => {
  await page.viewport(320, 256);
  change({ footer: <div style={{ height: 120 }} />, children: <div style={{ height: 200 }} /> });
  const question = page.getByRole('main');
  await expect.poll(() => question.element().clientHeight).toBeGreaterThan(200);
  await page.viewport(400, 860);
});

test('the next question is shown from its beginning', async () => {
  const place = () =>
    page.getByRole('textbox', { name: 'Answer' }).element().getBoundingClientRect().y;
  change({ total: 2, children: <TallQuestion /> });
  await expect.element(page.getByRole('heading', { name: '1 of 2' })).toBeVisible();
  const atFirst = place();
  page.getByRole('button', { name: 'Finish' }).element().scrollIntoView();
  expect(place()).toBeLessThan(atFirst);
  change({ index: 1 });
  await expect.poll(place).toBe(atFirst);
});

test('a refusal is told where the session goes on, with its way out', async () => {
  const status = practiceStatusShapeOf(ApiFailure.conflict());
  change({ status, index: 6, total: 10 });
  await expect.element(page.getByText('You already answered this one')).toBeVisible();
  await expect.element(page.getByRole('heading', { name: '7 of 10' })).toBeVisible();
  await page.getByRole('button', { name: 'Got it' }).click();
  expect(recover).toHaveBeenCalledWith('dismiss');
});

test('who was too fast is told how long to wait', async () => {
  const failure = ApiFailure.rateLimited({ code: 'cooldown', retryAfter: 42_000 });
  change({ status: practiceStatusShapeOf(failure), failure });
  await expect.element(page.getByText('Ready again in 42 seconds')).toBeVisible();
});

test('a result is spoken, gone with its item, and spoken again for the next', async () => {
  const spoken = () => document.querySelector('p[aria-live]')?.textContent;
  change({ announcement: 'Correct!' });
  await expect.poll(spoken).toBe('Correct!');
  change({ announcement: null, index: 1, total: 3 });
  await expect.element(page.getByRole('heading', { name: '2 of 3' })).toBeVisible();
  await expect.poll(spoken).toBe('');
  change({ announcement: 'Correct!' });
  await expect.poll(spoken).toBe('Correct!');
});

/** As a quiz and the daily pack show them: on the sheet, and below or beside it. */
test.each([
  ['upright', 320, 568, ['週間', '〜杯', '〜匹', '〜回']],
  ['on its side', 568, 320, ['kaki', 'obat', 'hidung', 'penyakit, sakit']],
])(
  'with the largest text no answer is torn on a small phone %s',
  async (_, width, height, words) => {
    document.documentElement.style.fontSize = '24px';
    await page.viewport(width, height);
    const choices = words.map((label) => ({ value: label, label, isJapanese: width < height }));
    const answers = <AnswerChoiceGroup size="large" choices={choices} onSelect={() => {}} />;
    const onSheet = { children: <div style={{ margin: 16 }}>{answers}</div> };
    change(width < height ? onSheet : { footer: <div data-answers>{answers}</div> });
    for (const word of words.flatMap((label) => label.split(', '))) {
      await expect.element(page.getByText(word)).toBeInTheDocument();
      const text = page.getByText(word).element().lastChild;
      const range = new Range();
      const start = text?.nodeValue?.indexOf(word) ?? 0;
      range.setStart(text as Node, start);
      range.setEnd(text as Node, start + word.length);
      expect(range.getClientRects(), word).toHaveLength(1);
    }
    document.documentElement.style.fontSize = '';
    await page.viewport(400, 860);
  },
);
