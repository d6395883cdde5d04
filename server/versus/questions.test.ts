import { beforeAll, expect, test } from 'vitest';

import { dictionary } from '../content/dictionary';
import { grammarPointsOfN4 } from '../content/grammar';
import { withoutReadings } from '../content/text-tables';
import { meaningOf } from '../practice/drill-words';
import { isRight } from '../practice/questions';
import { gap } from '../practice/quiz-question';
import { prepareHarderWords } from './harder-words';
import { questionsFor } from './questions';

beforeAll(prepareHarderWords);

const rightChoices = (question: ReturnType<typeof questionsFor>[number]) =>
  [0, 1, 2, 3].filter((choice) => isRight(question, choice));

test.each([
  ['n4', 'N4'],
  ['n3', 'N3'],
] as const)(
  'the words of a match for %s are of that level, each with one right answer among four',
  async (wanted, level) => {
    const { words } = await dictionary();
    for (const question of questionsFor('vocabShowdown', wanted)) {
      const { targetWord, choices, sentenceTokens } = question.shown.en;
      expect(sentenceTokens).toMatchObject([{ text: targetWord }]);
      const found = words.filter(({ writing }) => writing === targetWord);
      expect(found.map((word) => word.level)).toContain(level);
      expect(new Set(choices as string[]).size).toBe(4);
      expect(rightChoices(question)).toHaveLength(1);
    }
  },
);

test('above N4, too, each plays in their own language, whatever the word', async () => {
  const { words } = await dictionary();
  for (const locale of ['en', 'id'] as const) {
    const meanings = new Set(words.map((word) => meaningOf(word, locale)));
    const questions = (['n3', 'n2', 'n1'] as const).flatMap((level) =>
      questionsFor('vocabShowdown', level),
    );
    const choices = questions.flatMap(({ shown }) => shown[locale].choices as string[]);
    expect(choices.length).toBeGreaterThan(100);
    expect(choices.filter((one) => !meanings.has(one))).toEqual([]);
  }
});

test.each(['n4', 'n1'] as const)('the sentences of a match for %s are those of N4', (level) => {
  const clozes = grammarPointsOfN4.flatMap((point) => point.clozes);
  const sentences = clozes.map(({ sentence }) => withoutReadings(sentence.replace('{blank}', gap)));
  const questions = questionsFor('particleWar', level);
  expect(questions).toHaveLength(12);
  for (const question of questions) {
    expect(sentences).toContain(question.shown.id.sentence);
    expect(rightChoices(question)).toHaveLength(1);
  }
});
