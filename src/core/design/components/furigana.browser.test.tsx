import '../base.css';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import type { FuriganaPreference } from '../../models/lesson';
import { AnswerChoiceGroup } from './answer-choice-group';
import { QuestionScope } from './furigana';
import { FuriganaScope } from './furigana-scope';
import { JpText } from './jp-text';
import { PracticeSquares } from './practice-squares';

const sentence = [{ text: '駅', reading: 'えき' }, { text: 'で' }, { text: '休', reading: 'やす' }];

const Question = ({ mode, isAnswered }: { mode: FuriganaPreference; isAnswered: boolean }) => (
  <FuriganaScope preference={mode}>
    <p>elsewhere</p>
    <QuestionScope isAnswered={isAnswered}>
      <JpText segments={sentence} slot="carrier" />
      <PracticeSquares text="食べる" reading="たべる" size={36} />
    </QuestionScope>
    <AnswerChoiceGroup
      choices={[{ value: 0, label: '水', isJapanese: true, reading: 'みず' }]}
      revealed={isAnswered}
      onSelect={() => {}}
    />
  </FuriganaScope>
);

const seen = () =>
  Array.from(document.querySelectorAll('[data-reading]'))
    .filter((word) => getComputedStyle(word, '::before').visibility === 'visible')
    .map((word) => word.getAttribute('data-reading'));

const all = ['えき', 'やす', 'た', 'みず'];

test.each([
  ['always', all, all],
  ['hover', [], ['えき']],
  ['off', [], []],
] as const)(
  'furigana %s: before the answer %o, under the mouse %o, then all, and nothing moves',
  async (mode, before, pointedAt) => {
    const { rerender, container } = await render(<Question mode={mode} isAnswered={false} />);
    const { height } = container.getBoundingClientRect();
    await page.getByText('elsewhere').hover();
    expect(seen()).toEqual(before);
    await page.getByText('駅', { exact: true }).hover();
    expect(seen()).toEqual(pointedAt);
    await rerender(<Question mode={mode} isAnswered />);
    expect(seen()).toEqual(all);
    expect(container.getBoundingClientRect().height).toBe(height);
  },
);

test('a word and a button show all of their readings to who points anywhere at them', async () => {
  await render(<Question mode="hover" isAnswered={false} />);
  await page.getByText('べ', { exact: true }).hover();
  expect(seen()).toEqual(['た']);
  await page.getByRole('button').hover({ position: { x: 5, y: 5 } });
  expect(seen()).toEqual(['みず']);
});
