import { expect, test } from 'vitest';

import { isKanaOnly } from '../../../src/core/text/kana';
import { kanaTable } from '../../../src/core/text/kana-table';
import { romajiToKana } from '../../../src/core/text/romaji';
import { romajiOf } from '../../../src/core/text/romaji-of';
import { isAcceptedAnswer } from '../../../src/core/text/typed-answer';
import { readLessonBlock } from '../../../src/features/learn/data/lesson-block';
import { grammarPoints } from '../../content/grammar';
import { allKanji } from '../../content/kanji';
import { words } from '../../content/words';
import type { CardName } from '../../study/card-books/card-book';
import { grammarCard } from '../../study/card-books/grammar-cards';
import { kanaCard } from '../../study/card-books/kana-cards';
import { wordCard } from '../../study/card-books/word-cards';
import { contentOfLesson } from '../lesson-document';
import type { BlockText } from '../lesson-text';
import { places, tracks } from '../outline';
import { passages } from '../passages';
import { cardsOfStep } from '../teaching';
import { faultsOf } from './lesson-faults';
import { Taught } from './taught';

test('lessons and passages use only what was taught, and every exercise can be done', () => {
  const taught = new Taught();
  const faults = tracks.flatMap(({ units }) =>
    units.flatMap((unit) => {
      const found = unit.lessons.flatMap((lesson) => {
        taught.learn(lesson);
        return faultsOf(lesson, taught).map((fault) => `${lesson.code} ${fault}`);
      });
      taught.finish(unit);
      const read = passages.filter((passage) => passage.unit === unit.code);
      const sentences = read.flatMap(({ title, paragraphs }) => [title, ...paragraphs]);
      return [...found, ...sentences.flatMap((text) => taught.faultsInSentence(text))];
    }),
  );
  expect(faults).toEqual([]);
});

test('every question about a passage has three answers, and one is right', () => {
  expect(passages).toHaveLength(36);
  for (const { questions, paragraphs } of passages) {
    expect(questions.length).toBeGreaterThanOrEqual(3);
    expect(questions.every(({ choices }) => choices.length === 3)).toBe(true);
    expect(questions.every(({ correctIndex }) => correctIndex >= 0)).toBe(true);
    const isIn = (evidence: number | null) => evidence === null || paragraphs[evidence];
    expect(questions.every(({ evidence }) => isIn(evidence))).toBe(true);
  }
});

test.each(['en', 'id'] as const)('no right answer at N4 is known by its length (%s)', (locale) => {
  const questions = passages.flatMap((one) => (one.level === 'N4' ? one.questions : []));
  const known = questions.filter(({ choices, correctIndex }) => {
    const lengths = choices.map((choice) => choice[locale].length);
    const [longest = 0, second = 0] = lengths.toSorted((a, b) => b - a);
    return lengths[correctIndex] === longest && longest > second;
  });
  expect(known.map(({ question }) => question[locale])).toEqual([]);
});

test('every kana, word and grammar point is taught once', () => {
  const taught = places.flatMap(({ lesson }) =>
    lesson.steps.flatMap((_, step) => cardsOfStep(lesson, step)),
  );
  const later = tracks.flatMap(({ units }) =>
    units.flatMap((unit) => unit.words.map((word) => wordCard(word))),
  );
  const all = [
    ...kanaTable().map(({ kana }) => kanaCard(kana)),
    ...words.map((word) => wordCard(word)),
    ...grammarPoints.map(grammarCard),
  ];
  const names = (cards: readonly CardName[]) => cards.map(({ kind, id }) => `${kind} ${id}`).sort();
  expect(names([...taught, ...later])).toEqual(names(all));
  expect(places.at(-1)?.lesson.kanji).toEqual(new Set(allKanji.map(({ kanji }) => kanji)));
});

test.each(['en', 'id'] as const)('the application can show every block (%s)', (locale) => {
  for (const { lesson } of places) {
    const blocks = contentOfLesson(lesson, locale).map(readLessonBlock);
    expect(blocks.filter(({ is }) => is === 'UnknownBlock')).toEqual([]);
    expect(JSON.stringify(blocks)).not.toMatch(/\p{Script=Han}\[|undefined|NaN/u);
  }
});

test('every gap can be filled by who types the romaji of its answer', () => {
  const refused = panelsOfScenes().flatMap(({ acceptedAnswers }) => {
    const kana = acceptedAnswers.find((one) => isKanaOnly(one));
    // Particles are typed as they are written.
    const romaji = romajiOf(kana ?? '')
      .replace(/^o$/, 'wo')
      .replace(/^dewa/, 'deha');
    const typed = romajiToKana(romaji, { complete: true });
    return kana && !isAcceptedAnswer(typed, acceptedAnswers) ? [`${typed} for ${kana}`] : [];
  });
  expect(refused).toEqual([]);
});

test('a gap takes 下さい for ください, as some keyboards write it', () => {
  const answers = panelsOfScenes().map(({ acceptedAnswers }) => acceptedAnswers);
  const request = answers.find((accepted) => accepted.includes('忘れないでください'));
  expect(request).toContain('忘れないで下さい');
});

const panelsOfScenes = () =>
  places.flatMap(({ lesson }) =>
    contentOfLesson(lesson, 'id').flatMap((json) => {
      const block = readLessonBlock(json);
      return block.is === 'ComicBubbleFillBlock' ? block.panels : [];
    }),
  );

const faulty: readonly (readonly [fault: string, block: Partial<BlockText>])[] = [
  ['words not taught yet: 警察', { type: 'example', columns: ['警察[けいさつ]です。', 'a', 'b'] }],
  ['kanji without a reading', { type: 'example', columns: ['水です。', 'a', 'b'] }],
  ['かった comes in N5.3', { type: 'example', columns: ['あかかったです。', 'a', 'b'] }],
  ['a word not taught yet: 警官', { type: 'speaking', columns: ['警官'] }],
  ['example with 2 columns', { type: 'example', columns: ['あ', 'a'] }],
  ['not one is right', { type: 'listening_pick', columns: ['ここ', 'a', 'b', '*ここ, *そこ'] }],
  [
    'ケン and ミカ seem to be one speaker',
    {
      type: 'dialogue',
      items: [['ケン: はい。'], ['サリ: はい。'], ['ケン: はい。'], ['ミカ: はい。']],
    },
  ],
  [
    'another choice is heard',
    { type: 'listening_pick', columns: ['ここ', 'a', 'b', 'ここ, *そこ'] },
  ],
  ['the hint holds the answer', { type: 'comic_bubble_fill', items: [['{はい}。', 'はい!', 'b']] }],
  [
    'the scene shows the answer: どこ',
    { type: 'comic_bubble_fill', items: [['{どこ}ですか。', 'a', 'b'], ['どこ？']] },
  ],
  [
    'only offered where it is right: に',
    { type: 'persona_drill', columns: ['は, も, の'], items: [['ここ…', 'に', 'a', 'b']] },
  ],
  [
    'fewer than three options',
    { type: 'persona_drill', columns: ['は'], items: [['ここ…', 'は', 'a', 'b']] },
  ],
];
test.each(faulty)('finds %s', (fault, block) => {
  const { lesson } = places.find((place) => place.lesson.code === 'N1.1') ?? {};
  if (!lesson) throw new Error('No lesson');
  const taught = new Taught();
  taught.learn(lesson);
  const blocks = [{ type: '', variant: null, columns: [], items: [], ...block }];
  const steps = [{ phase: 'kaiwa', title: null, blocks }];
  expect(faultsOf({ ...lesson, steps }, taught).join('\n')).toContain(fault);
});
