import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { PracticeItemResult } from '../../core/practice/practice-session';
import { hapticsProvider } from '../../core/senses/haptics';
import { Container } from '../../core/state/container';
import { override } from '../../core/state/provider';
import { ProviderScope } from '../../core/state/react';
import { readQuizQuestion } from './data/quiz-question';
import { QuizQuestionView } from './quiz-question-view';
import { QuizState } from './quiz-state';

test.each([
  [true, 'Correct!'],
  [false, 'Incorrect'],
])('a sentence that was put in order says whether it is right (%s)', async (correct, verdict) => {
  const question = readQuizQuestion({ type: 'sentence_order', fragments: ['猫が', 'います'] });
  const { session } = new QuizState();
  const result = new PracticeItemResult({ correct, credit: correct ? 1 : 0 });
  const results = new Map([[0, result]]);
  const state = new QuizState({
    session: session.copy({ items: [question], phase: 'feedback', results }),
  });
  await render(
    <ProviderScope container={new Container([override(hapticsProvider, () => () => {})])}>
      <QuizQuestionView state={state} onAnswer={() => {}} onSkip={() => {}} />
    </ProviderScope>,
  );
  await expect.element(page.getByText(verdict)).toBeVisible();
});
