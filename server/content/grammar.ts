import { itemsIn, rowsOf, stableId, type AnnotatedText } from './text-tables';

/**
 * Grammar points, each with sentences that leave it out. In the file a point is a line
 * "# title | reading | structure | English | Indonesian", and below it stand its sentences:
 * sentence with the {answer/other right answers} | wrong answers | English | Indonesian.
 */
export interface GrammarPoint {
  readonly id: number;
  readonly level: 'N5' | 'N4';
  readonly title: string;
  readonly reading: string;
  readonly structure: string;
  readonly meaning: { readonly en: string; readonly id: string };
  readonly clozes: readonly Cloze[];
}

export interface Cloze {
  /** The sentence, with {blank} in the place of the answer. */
  readonly sentence: AnnotatedText;
  /** The answer shown, then others that are right as well. */
  readonly answers: readonly AnnotatedText[];
  readonly wrong: readonly AnnotatedText[];
  readonly en: string;
  readonly id: string;
}

const particles =
  'は が を に へ で と も の か や から まで より ね よ ので だけ しか し でも ばかり までに のに ほど'.split(
    ' ',
  );
export const asksParticle = ({ answers }: Cloze) => particles.includes(answers[0] ?? '');

/** Of level N5. */
export const grammarPoints = readPoints('n5/grammar.txt', 'N5');
export const grammarPointsOfN4 = readPoints('n4/grammar.txt', 'N4');
export const allGrammarPoints = [...grammarPoints, ...grammarPointsOfN4];

function readPoints(file: string, level: GrammarPoint['level']): readonly GrammarPoint[] {
  const points: (GrammarPoint & { clozes: Cloze[] })[] = [];
  for (const row of rowsOf(file)) {
    if (row[0]?.startsWith('# ')) points.push({ ...pointOf(row), level });
    else points.at(-1)?.clozes.push(clozeOf(row));
  }
  return points;
}

function pointOf([
  heading = '',
  reading = '',
  structure = '',
  en = '',
  id = '',
]: readonly string[]) {
  const title = heading.slice(2);
  return { id: stableId(title), title, reading, structure, meaning: { en, id }, clozes: [] };
}

function clozeOf([text = '', wrong, en = '', id = '']: readonly string[]): Cloze {
  const answer = /\{(.+)\}/.exec(text)?.[1];
  if (!answer) throw new Error(`No answer in: ${text}`);
  return {
    sentence: text.replace(/\{.+\}/, '{blank}'),
    answers: answer.split('/'),
    wrong: itemsIn(wrong),
    en,
    id,
  };
}
