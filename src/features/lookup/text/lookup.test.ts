import { beforeEach, expect, test } from 'vitest';

import { TestLearner } from '../../../core/account/test-learner';
import { outboxEntries } from '../../../core/data/tables/schema';
import { noticeProvider } from '../../../core/design/overlay/notices';
import { collectedHere } from '../../collection/collect-word';
import { lookupController, selectedLookupToken } from './lookup-controller';
import { readTextAnalysis } from './text-analysis';

let learner: TestLearner;
beforeEach(async () => {
  learner = await TestLearner.begin();
});
const lookup = () => learner.container.control(lookupController);
const state = () => learner.container.read(lookupController);
const shown = () => learner.container.read(selectedLookupToken)?.text ?? null;

test('the first word of a text with an entry is shown, and others on request', async () => {
  await lookup().lookUpText(' は、山田さんの猫です。 ');
  const { analysis, text } = state();
  expect([text, analysis?.hasJapanese, shown()]).toEqual(['は、山田さんの猫です。', true, 'さん']);
  lookup().selectLookupToken(99);
  lookup().selectLookupToken(-1);
  expect(shown()).toBe('さん');
  lookup().selectLookupToken(0);
  expect([shown(), state().analysis?.tokens[0]?.isGrammar]).toEqual(['は', true]);
});

test('an answer that comes after the next text, or after the end, is dropped', async () => {
  const open = learner.device.holdAnswers();
  const late = [lookup().lookUpText('猫'), lookup().lookUpText('犬')];
  open();
  await Promise.all(late);
  expect([state().text, shown()]).toEqual(['犬', '犬']);
  const last = lookup().lookUpText('猫');
  lookup().resetTextLookup();
  await last;
  expect(state()).toMatchObject({ text: '', analysis: null, isAnalysing: false });
});

test('blanks are no text, and half a letter does no harm', async () => {
  await lookup().lookUpText(' \n ');
  expect(state().isAnalysing).toBe(false);
  await lookup().lookUpText('猫\ud842');
  expect([state().failure, shown()]).toEqual([null, '猫']);
});

test('a word collected without a connection counts as collected, and waits once', async () => {
  await learner.signIn();
  await lookup().lookUpText('猫');
  const id = state().analysis?.words[0]?.id ?? 0;
  learner.goTo('none');
  await Promise.all([lookup().collectLookupWord(id), lookup().collectLookupWord(id)]);
  await lookup().collectLookupWord(id);
  expect(learner.container.read(collectedHere)).toEqual(new Set([id]));
  expect(state().collectingWordId).toBeNull();
  expect(outboxEntries.select(learner.db, { kind: 'collection.collect' })).toHaveLength(1);
});

test('a word that the server refuses can be collected again, and the learner hears why', async () => {
  await learner.signIn();
  await lookup().lookUpText('猫');
  const id = state().analysis?.words[0]?.id ?? 0;
  const body = { ok: false, error: 'WORD_ARCHIVED' };
  await learner.device.tellServer('faults', { path: '/api/collection', status: 409, body });
  await lookup().collectLookupWord(id);
  expect(learner.container.read(noticeProvider)?.text.en).toContain('archived');
  expect(state().collectingWordId).toBeNull();
  await lookup().collectLookupWord(id);
  expect(learner.container.read(collectedHere)).toEqual(new Set([id]));
});

test('without a connection the same text can be tried again', async () => {
  learner.goTo('none');
  await lookup().lookUpText('猫', true);
  expect(state().failure?.is).toBe('network');
  learner.goTo('wifi');
  lookup().retryTextLookup();
  await expect.poll(shown).toBe('猫');
  expect(state().fromShare).toBe(true);
});

test('what the server says is read as far as it can be', () => {
  const tokens = [{}, { text: '' }, { text: 3 }, null, { text: ' 猫', reading: ' ', word: null }];
  const analysis = readTextAnalysis({ tokens, analyzedLength: 12.9 });
  expect(analysis).toMatchObject({
    tokens: [{ text: ' 猫', reading: null, word: null }],
    hasJapanese: true,
    truncated: false,
    analyzedLength: 12,
  });
  expect(readTextAnalysis({ hasJapanese: false, analyzedLength: '12' })).toMatchObject({
    tokens: [],
    hasJapanese: false,
    analyzedLength: 0,
  });
});
