/*
 * Checks that card content survives the way from the server to the device and back out of storage,
 * and that both sides of a card show on the screen. Real server cards cover the usual shapes; the
 * hand-written tables cover damaged or incomplete JSON and the choice of kind. Round trips compare
 * the text of two records, since reading again makes a new object.
 */
import { expect, test } from 'vitest';

import { seed } from '../../../../server/shared/learners';
import { allCards, contentOf } from '../../../../server/study/card-books/card-books';
import { newCard } from '../../../../server/study/cards';
import { openScreen } from '../../../app/open-screen';
import { TestLearner } from '../../../core/account/test-learner';
import { cardEntityKey, cardIdentityJson } from '../../../core/data/stores/card-identity';
import { CardKind, cardKinds } from '../../../core/models/card-kinds';
import { reviewLineProvider } from '../data/review-line';
import { cardContentJson, readCardContent } from './card-content';
import { GrammarCardContent } from './grammar-card';

test.each(CardKind.members)(
  'a %s card of the server is the same card on the device',
  async (kind) => {
    const cards = allCards.filter((card) => card.kind === kind).slice(0, 20);
    // Without this, a kind with no cards would pass, as the loop below would not run.
    expect(cards).not.toEqual([]);
    for (const { id, identity } of cards) {
      const card = { kind, id, data: newCard(identity, 'supply') };
      const content = readCardContent(await contentOf(card, 'id')) ?? expect.fail(id);
      // The key made from the content must equal the server's id, because the schedule is found
      // under that key.
      expect([content.kind, cardEntityKey(content)]).toEqual([kind, id]);
      expect(cardIdentityJson({ kind, entityKey: id })).toEqual(identity);
      // Real JSON text, so that whatever JSON cannot carry is lost here as it would be in storage.
      const kept = JSON.parse(JSON.stringify(cardContentJson(content)));
      expect(String(readCardContent(kept))).toBe(String(content));
    }
  },
);

test.each(CardKind.members)(
  'a %s card asks on its front, and answers on its back',
  async (kind) => {
    const learner = await TestLearner.begin();
    await learner.signIn(seed.email);
    const screen = await openScreen(learner, `/flashcard?deck=${cardKinds[kind].deck}`);
    await screen.see('Tap to see the answer');
    // Cuts the card's face out of the screen text, between the progress count and the answer
    // buttons. It is a function because the text must be read afresh after the card turns.
    const side = () => /^0 of \d+ (.*)Again Hard/.exec(screen.text)?.[1];
    expect(side()).toBeTruthy();
    await screen.key(' ');
    const contents = await learner.container.read(reviewLineProvider).contents.loadCardContentMap();
    const own = [...contents.values()].filter((content) => content.kind === kind);
    // The test does not know which card is on top, so it is enough that the headline of some card
    // of this kind is on the back.
    expect(own.filter(({ headline }) => side()?.includes(headline))).not.toEqual([]);
  },
);

test('no card has the name of another, of whatever kind', () => {
  // A shared id would collapse in the set and make it smaller than the list.
  expect(new Set(allCards.map(({ id }) => id)).size).toBe(allCards.length);
});

const answerToken = { nonce: 'n', token: 't' };
/**
 * The second accepted token has a blank nonce and no token, so the reader drops it and keeps one.
 */
const cloze = {
  sentence: 'これは{blank}。',
  choices: ['本'],
  answerToken,
  acceptTokens: [answerToken, { nonce: ' ' }],
};

// A known cardType is final: "kana" with a word's fields gives null. An unknown one such as "new"
// falls back to the fields, where grammarPointId is looked for before wordId, so a card with both
// is grammar.
test.each([
  [
    { wordId: '7', expression: ' 水 ' },
    { is: 'WordCardContent', wordId: 7, expression: '水', direction: 'jp_to_en', jlptLevel: 'n5' },
  ],
  [{ cardType: 'kana', wordId: 7, expression: '水' }, null],
  [
    { cardType: 'new', grammarPointId: 1, wordId: 7, point: { title: 'は' } },
    { is: 'GrammarCardContent' },
  ],
  [
    { cardType: 'grammar', point: { id: 7, title: 'は', meaningId: 'topik' } },
    { grammarPointId: 7, meanings: ['topik'], cloze: null },
  ],
  [{ cardType: 'grammar', point: { id: 7 } }, null],
  [
    { grammarPointId: 1, point: { title: 'は' }, cloze: { ...cloze, sentence: 'これは。' } },
    { cloze: null },
  ],
  [
    { kana: 'あ', alternateRomaji: ['', ' a ', 3] },
    { is: 'KanaCardContent', alternateRomaji: ['a'] },
  ],
  ['あ', null],
])('what %j shows', (json, expected) => {
  const content = readCardContent(json);
  if (expected === null) expect(content).toBeNull();
  else expect(content).toMatchObject(expected);
});

test.each([
  { wordId: 7, direction: 'en_to_jp', expression: '水', jlptLevel: 'N4', meanings: ['air'] },
  { kana: 'し', romaji: 'shi', alternateRomaji: ['si'], script: 'hiragana' },
  {
    grammarPointId: 7,
    point: { title: 'は', level: 'N3', meaningEn: 'topic', meaningId: 'topik' },
    cloze,
  },
])('%j comes back from the device as it was', (json) => {
  const content = readCardContent(json);
  const kept = content && JSON.parse(JSON.stringify(cardContentJson(content)));
  const again = readCardContent(kept);
  expect(String(again)).toBe(String(content));
  // Checks the list by its own length: one of the two tokens was dropped at the first reading, and
  // the good one must survive the second.
  if (again instanceof GrammarCardContent) expect(again.cloze?.acceptTokens).toHaveLength(1);
});
