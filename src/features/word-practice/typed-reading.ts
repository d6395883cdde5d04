/*
 * Keeps the text of a reading question together with the key of the question it was typed for.
 * When the key changes, the old text no longer matches and the field reads as empty, with no
 * effect needed to clear it. Checking and giving up end in the same controller method.
 */
import { useState } from 'react';

import { gradeReading } from './grading';
import type { WordPracticeController } from './word-practice-controller';
import {
  canAnswer,
  currentQuestion,
  showingKey,
  type WordPracticeState,
} from './word-practice-state';

export interface TypedReading {
  readonly text: string;
  readonly change: (text: string) => void;
  readonly check: () => void;
  readonly giveUp: () => void;
}

/** What is typed for the question shown. The field and the buttons below the sheet share it. */
export function useTypedReading(
  state: WordPracticeState,
  practice: WordPracticeController,
): TypedReading {
  const key = showingKey(state);
  const [typed, type] = useState({ key, text: '' });
  const text = typed.key === key ? typed.text : '';
  return {
    text,
    change(next) {
      type({ key, text: next });
      const question = currentQuestion(state);
      const isTaken = state.options.fastMode && canAnswer(state);
      if (isTaken && question?.is === 'WordReadingQuestion' && gradeReading(question, next)) {
        // Passes next and not text, which still holds what was typed before this keystroke.
        void practice.answerReading(next);
      }
    },
    check: () => void practice.answerReading(text),
    giveUp: () => void practice.answerReading(''),
  };
}
