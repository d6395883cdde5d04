import { expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { LanguageScope, both } from '../text/language';
import { AnswerFeedbackView } from './answer-feedback';
import { ChoiceQuestionView, Wave5ChoiceAnswer } from './choice-question';

const choose = vi.fn();
const shown = {
  question: {
    prompt: both('Where does she go?', 'Dia pergi ke mana?'),
    choices: [both('To the station', 'Ke stasiun'), both('駅', '駅')],
  },
  canChoose: true,
  busy: false,
  answered: false,
  onChoose: choose,
};

test('a question takes one answer, and none while it may not', async () => {
  const { rerender } = await render(<ChoiceQuestionView {...shown} canChoose={false} />);
  await page.getByRole('button', { name: 'To the station' }).click();
  expect(choose).not.toHaveBeenCalled();
  // A text has several: who comes to the choices by keyboard hears which one they answer.
  const choices = page.getByRole('group', { name: 'Answer choices' });
  await expect.element(choices).toHaveAccessibleDescription('Where does she go?');
  await rerender(<ChoiceQuestionView {...shown} />);
  await page.getByRole('button', { name: '駅' }).click();
  expect(choose).toHaveBeenCalledExactlyOnceWith(new Wave5ChoiceAnswer({ index: 1 }));
});

test('an answer is explained in the language of the interface', async () => {
  await render(
    <LanguageScope locale="id">
      <AnswerFeedbackView
        correct={false}
        reveal={{ category: null, explanation: both('She says so.', 'Dia bilang begitu.') }}
      />
    </LanguageScope>,
  );
  await expect.element(page.getByText('Salah')).toBeVisible();
  await expect.element(page.getByText('Dia bilang begitu.')).toBeVisible();
});
