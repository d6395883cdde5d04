import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { PracticeItemResult } from '../../core/practice/practice-session';
import { hapticsProvider } from '../../core/senses/haptics';
import { Container } from '../../core/state/container';
import { override } from '../../core/state/provider';
import { ProviderScope } from '../../core/state/react';
import { readQuizQuestion } from './data/quiz-question';
import { ChoiceAnswer } from './data/quiz-results';
import { QuizQuestionView } from './quiz-question-view';
import { QuizResultsView } from './quiz-results-view';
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

const readings = () =>
  Array.from(document.querySelectorAll('[data-reading]'), (one) =>
    one.getAttribute('data-reading'),
  );

test('answers that are sentences can be read without knowing kanji, also to look back at', async () => {
  const question = readQuizQuestion({
    type: 'conversation',
    dialog: [{ speaker: 'Sari', text: 'どうぞ。' }],
    choices: ['お茶をください。', '駅です。'],
    choicesKana: ['おちゃをください。', 'えきです。'],
  });
  const { session } = new QuizState();
  const asked = new QuizState({ session: session.copy({ items: [question], phase: 'running' }) });
  const container = new Container([override(hapticsProvider, () => () => {})]);
  const { rerender } = await render(
    <ProviderScope container={container}>
      <QuizQuestionView state={asked} onAnswer={() => {}} onSkip={() => {}} />
    </ProviderScope>,
  );
  expect(readings()).toEqual(['ちゃ', 'えき']);
  const wrong = new PracticeItemResult({ correct: false, credit: 0 });
  const over = asked.copy({
    session: asked.session.copy({ phase: 'summary', results: new Map([[0, wrong]]) }),
    answers: new Map([[0, new ChoiceAnswer({ index: 1 })]]),
    revealed: new Map([[0, 0]]),
  });
  await rerender(
    <ProviderScope container={container}>
      <QuizResultsView state={over} isGuest={false} onSignIn={() => {}} />
    </ProviderScope>,
  );
  expect(readings()).toEqual(['えき', 'ちゃ']);
});
