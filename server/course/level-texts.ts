import { allGrammarPoints } from '../content/grammar';
import { itemsIn, rowsOf, type AnnotatedText } from '../content/text-tables';
import { allWords, type Word } from '../content/words';
import { passages } from './passages';
import { translations, translationsOfN4 } from './translations';

/** All Japanese sentences of a level that stand outside of the lessons. */
export const sentencesOf = (level: Word['level']): readonly AnnotatedText[] => [
  ...allWords.filter((word) => word.level === level).map(({ example }) => example.japanese),
  ...clozesOf(level).map(({ sentence, answers: [answer = ''] }) =>
    sentence.replace('{blank}', answer),
  ),
  ...quizSentencesOf(level.toLowerCase()),
  ...passages
    .filter((passage) => passage.level === level)
    .flatMap(({ title, paragraphs }) => [title, ...paragraphs]),
  ...(level === 'N5' ? translations : translationsOfN4.flatMap(({ sentences }) => sentences)).map(
    ({ japanese }) => japanese,
  ),
];

const clozesOf = (level: Word['level']) =>
  allGrammarPoints.filter((point) => point.level === level).flatMap(({ clozes }) => clozes);

const quizSentencesOf = (folder: string): readonly AnnotatedText[] => [
  ...rowsOf(`${folder}/exchanges.txt`).flatMap((row) => row.slice(0, 2)),
  ...rowsOf(`${folder}/paraphrases.txt`).flatMap(([context = '', right = '', wrong]) => [
    context.replace(/[{}]/g, ''),
    right,
    ...itemsIn(wrong),
  ]),
  ...rowsOf(`${folder}/scrambled.txt`).map(([pieces = '']) => `${pieces.replaceAll('/', '')}。`),
];
