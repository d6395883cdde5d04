import { beforeEach, expect, test } from 'vitest';

import { TestLearner } from '../../core/account/test-learner';
import { TypedText } from '../../core/models/typed-text';
import { Prefs } from '../../core/platform/prefs';
import { TypedTexts } from '../../core/practice/typed-texts';
import { TranslationCheckResult } from './data/translation';
import {
  translationEditorControllerProvider,
  type TranslationEditorController,
} from './editor/editor-controller';
import { scoreDeltaPoints, TranslationEditorState } from './editor/editor-state';

const id = 'nice-to-meet-you';
let learner: TestLearner;
let editor: TranslationEditorController;

beforeEach(async () => {
  learner = await TestLearner.begin();
  await learner.signIn();
});

async function open(): Promise<() => void> {
  const of = translationEditorControllerProvider(id);
  const close = learner.container.subscribe(of, () => {});
  editor = learner.container.control(of);
  await learner.settle();
  return close;
}

async function check(text: string) {
  const work = editor.submitTranslation(text);
  await learner.settle();
  await work;
}

const drafts = (owner: string | null) =>
  new TypedTexts(new Prefs(learner.device.storage).of(owner), learner.device.clock, 'drafts');

test('what is written is kept when the learner rests, and when the page is left', async () => {
  const close = await open();
  editor.draftChanged('私');
  editor.draftChanged('私は');
  expect(editor.state.draft.text).toBe('');
  close();
  await learner.settle();
  await open();
  expect(editor.state.draft.text).toBe('私は');
  editor.discardDraft();
  (await open())();
  expect(editor.state.draft.text).toBe('');
});

test('the next attempt is compared with the one before', async () => {
  await open();
  await check('   ');
  expect(await learner.device.received('/api/translate/check')).toHaveLength(0);
  await check(' 私はサリです。\n');
  expect(scoreDeltaPoints(editor.state)).toBeNull();
  editor.startNewAttempt();
  await check('私はインドネシア人です。名前はサリです。');
  expect(editor.state.previousText).toBe('私はサリです。');
  expect(scoreDeltaPoints(editor.state)).toBeGreaterThan(0);
});

test('without a connection the text stays, and is checked later', async () => {
  await open();
  learner.goTo('none');
  await check('私');
  expect(editor.state.session).toMatchObject({ phase: 'running', failure: { is: 'network' } });
  learner.goTo('wifi');
  editor.retry('私');
  await learner.settle();
  expect(editor.state).toMatchObject({ check: { persisted: true }, session: { failure: null } });
});

test('a translation whose reply was lost counts once, also after a new start', async () => {
  const close = await open();
  learner.device.loseNextAnswer();
  await check('私はサリです。');
  expect(editor.state).toMatchObject({ check: null, session: { failure: { is: 'network' } } });
  close();
  await learner.open();
  await open();
  await check(editor.state.draft.text);
  expect(editor.state.check).toMatchObject({ attemptCount: 1, isNewBest: true });
  editor.startNewAttempt();
  await check('私はサリです。');
  expect(editor.state.check).toMatchObject({ attemptCount: 2, isNewBest: false });
});

test.each([
  [0.5, 0.62, 12],
  [0.625, 0.5, -13],
  [0.5, 0.5, 0],
  [null, 0.5, null],
])('from %s to %s', (previousScore, score, points) => {
  const result = new TranslationCheckResult({
    score,
    userParagraphs: [],
    isNewBest: false,
    xpEarned: 0,
    persisted: true,
    referenceSeen: false,
  });
  const draft = new TypedText();
  const state = new TranslationEditorState({ lang: 'id', draft, check: result, previousScore });
  expect(scoreDeltaPoints(state)).toBe(points);
});

test('the last forty drafts are kept, and only for their learner', async () => {
  const own = drafts('a');
  for (let index = 0; index < 41; index++) {
    own.write(`text ${index}`, 'はい');
    await learner.device.clock.pass(1);
  }
  expect([own.read('text 0').text, own.read('text 1').text]).toEqual(['', 'はい']);
  expect(drafts('b').read('text 1').text).toBe('');
  expect(drafts(null).read('text 1').text).toBe('');
});

test('a draft that nobody has checked does not make room for those that were', async () => {
  const own = drafts('a');
  own.write('unfinished', 'はい');
  for (let index = 0; index < 41; index++) {
    await learner.device.clock.pass(1);
    own.save(`text ${index}`, new TypedText({ text: 'はい', lastText: 'はい', lastScore: 1 }));
  }
  expect([own.read('unfinished').text, own.read('text 1').text]).toEqual(['はい', '']);
});
