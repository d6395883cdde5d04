import '../../../core/design/base.css';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page, userEvent } from 'vitest/browser';

import { readMatchPlayer } from '../live/wire';
import { PlayerChipRow } from './player-chip-row';
import { VersusQuestionView } from './question-view';

import styles from './match.module.css';

const question = {
  type: 'vocab_showdown',
  targetWord: '同じ',
  sentenceTokens: [{ text: '同じ', reading: 'おなじ' }],
  instruction: 'Apa arti kata ini?',
  choices: ['sembilan', 'sama', 'terima kasih', 'tempat'],
};

test.each([
  ['upright', 320, 568],
  ['on its side', 568, 320],
])('with the largest text, all answers are in sight on a small phone %s', async (_, ...size) => {
  document.documentElement.style.fontSize = '24px';
  await page.viewport(...size);
  const players = ['Dewi', 'Putri'].map((displayName, id) =>
    readMatchPlayer({ userId: `${id}`, displayName }),
  );
  const header = 64;
  await render(
    <div style={{ height: size[1] - header }}>
      <div className={styles.match}>
        <div className={styles.standing}>
          <PlayerChipRow players={players} accountId="0" />
        </div>
        <div className={styles.playing}>
          <VersusQuestionView
            question={question}
            answered={false}
            correct={null}
            onAnswer={() => {}}
          />
        </div>
      </div>
    </div>,
  );
  const last = page.getByRole('button', { name: 'tempat' }).element().getBoundingClientRect();
  expect(last.bottom).toBeLessThanOrEqual(size[1] - header);
  await page.viewport(400, 860);
});

test.each([
  ['a match', false, 'Submit'],
  ['a challenge, whose button is in the footer', true, '飲む'],
])('a sentence of %s is built by keyboard, word by word', async (_, isKeptAtOnce, end) => {
  await render(
    <VersusQuestionView
      question={{
        type: 'sentence_builder',
        instruction: 'Minum air.',
        fragments: ['水', 'を', '飲む'],
      }}
      answered={false}
      correct={null}
      isKeptAtOnce={isKeptAtOnce}
      onAnswer={() => {}}
    />,
  );
  await expect.poll(() => document.activeElement?.textContent).toBe('Minum air.'); // so it is read aloud
  const button = (name: string) => page.getByRole('button', { name, exact: true }).element();
  button('水').focus();
  for (const next of ['を', '飲む', end]) {
    await userEvent.keyboard('{Enter}');
    await expect.poll(() => document.activeElement).toBe(button(next));
  }
  expect(document.querySelector('[aria-live]')?.textContent).toBe('水を飲む');
});

test('a question is read aloud when it comes, and each answer, in its language', async () => {
  const choices = ['sama', 'おなじ', '～かい'];
  await render(
    <VersusQuestionView
      question={{ ...question, choices }}
      answered={false}
      correct={null}
      onAnswer={() => {}}
    />,
  );
  await expect.poll(() => document.activeElement?.getAttribute('lang')).toBe('ja');
  expect(document.activeElement?.firstElementChild?.textContent).toBe('おなじ');
  const answers = choices.map((name) => page.getByRole('button', { name }).element());
  expect(answers.map((answer) => answer.getAttribute('lang'))).toEqual([null, 'ja', 'ja']);
});
