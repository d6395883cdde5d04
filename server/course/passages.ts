import type { Both } from '../../src/core/text/language';
import type { Level } from '../content/dictionary';
import { columnsOf, linesOf, partsOf, stableId, type AnnotatedText } from '../content/text-tables';
import { bothOf, isItem } from './lesson-text';

/**
 * A text to read. In the file: # unit | title | English | Indonesian | genre, then its paragraphs; each
 * line with ? is a question in both languages, then the number of the paragraph that answers it, where there
 * are several. Below it stand its answers, with a * at the right one.
 */
export interface Passage {
  readonly id: number;
  readonly level: Level;
  /** After which it can be read. */
  readonly unit: string;
  readonly title: AnnotatedText;
  readonly translatedTitle: Both;
  readonly genre: string;
  readonly paragraphs: readonly AnnotatedText[];
  readonly questions: readonly PassageQuestion[];
}

interface PassageQuestion {
  readonly question: Both;
  readonly choices: readonly Both[];
  readonly correctIndex: number;
  /** The paragraph that has the answer; null where there is only one. */
  readonly evidence: number | null;
}

export const passages: readonly Passage[] = [
  ...passagesIn('passages.txt', 'N5'),
  ...passagesIn('n4-passages.txt', 'N4'),
];

function passagesIn(name: string, level: Level): readonly Passage[] {
  const lines = linesOf(new URL(`texts/${name}`, import.meta.url));
  return partsOf(lines, (line) => line.startsWith('# ')).map((part) => passageOf(part, level));
}

function passageOf([head, ...lines]: readonly [string, ...string[]], level: Level): Passage {
  const [unit = '', title = '', en = '', id = '', genre = ''] = columnsOf(head.slice(2));
  const isQuestion = (line: string) => line.startsWith('? ');
  return {
    id: stableId(title),
    level,
    unit,
    title,
    translatedTitle: { en, id },
    genre,
    paragraphs: lines.filter((line) => !isQuestion(line) && !isItem(line)),
    questions: partsOf(lines, isQuestion).map(questionOf),
  };
}

function questionOf([head, ...answers]: readonly [string, ...string[]]): PassageQuestion {
  const [en = '', id = '', paragraph] = columnsOf(head.slice(2));
  return {
    question: { en, id },
    choices: answers.map((answer) => bothOf(columnsOf(answer.replace('*', '')))),
    correctIndex: answers.findIndex((answer) => answer.trim().startsWith('*')),
    evidence: paragraph === undefined ? null : Number(paragraph) - 1,
  };
}
