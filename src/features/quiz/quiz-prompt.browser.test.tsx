/*
 * Renders a kanji question in a real browser and checks that the reading of the asked word appears
 * nowhere, while that of another word is kept.
 */
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { FuriganaScope } from '../../core/design/components/furigana-scope';
import { isChoiceQuestion, readQuizQuestion } from './data/quiz-question';
import { QuizPrompt } from './quiz-prompt';

test('the sentence helps to read a word, but never says how', async () => {
  // Goes through the real reader, so the fields left out here, such as `id`, are filled in as they
  // would be for a server reply.
  const question = readQuizQuestion({
    type: 'kanji_reading',
    choices: ['きふ', 'きっぷ'],
    sentence: '駅で切符を買いました。',
    sentenceTokens: [
      { text: '駅', reading: 'えき' },
      { text: 'で' },
      { text: '切符', reading: 'きっぷ', isTarget: true },
      { text: 'を買いました。' },
    ],
    targetWord: '切符',
  });
  if (!isChoiceQuestion(question)) throw new Error('It has choices.');
  const { container } = await render(
    <FuriganaScope preference="off">
      <QuizPrompt question={question} />
    </FuriganaScope>,
  );
  // Waits for the text to appear; the queries below look only once.
  await expect.element(page.getByText('切符').first()).toBeInTheDocument();
  const readings = Array.from(container.querySelectorAll('[data-reading]'), (one) =>
    one.getAttribute('data-reading'),
  );
  expect(readings).toEqual(['えき']);
  expect(container.textContent).not.toContain('きっぷ');
});
