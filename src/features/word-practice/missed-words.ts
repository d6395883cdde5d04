import type { WordPracticeQuestion } from './data/practice-question';
import { missedItemIndexes, type WordPracticeState } from './word-practice-state';

export interface MissedWord {
  readonly word: string;
  /** Empty where it is not known. */
  readonly kana: string;
  readonly meaning: string;
}

/** As the server tells them, else as far as the device knows. */
export function missedWordsOf(state: WordPracticeState): readonly MissedWord[] {
  const { session, result } = state;
  return missedItemIndexes(state).flatMap((index) => {
    const question = session.items[index];
    const entry = result?.results.findLast(({ qid }) => qid === question?.qid);
    if (entry) return { word: entry.expression, kana: entry.kana, meaning: entry.meaning };
    return (question && missedWordFromQuestion(question, state.revealed.get(index))) ?? [];
  });
}

function missedWordFromQuestion(
  question: WordPracticeQuestion,
  revealed: number | undefined,
): MissedWord | null {
  const { prompt, answers } = question;
  if (question.is === 'WordReadingQuestion') {
    return { word: prompt, kana: answers?.kana ?? '', meaning: question.meaningHint };
  }
  const place = answers?.correctIndex ?? revealed ?? -1;
  const right = question.choices[place];
  if (right === undefined) return null;
  if (question.mode === 'meaning') {
    return { word: prompt, kana: question.promptKana ?? '', meaning: right };
  }
  const kana = question.choiceKana[place] ?? '';
  return { word: right, kana, meaning: question.mode === 'word' ? prompt : '' };
}
