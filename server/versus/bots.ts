import { randomBytes } from 'node:crypto';

import { shuffled } from '../../src/core/practice/shuffled';
import type { LiveMode, ModeRules } from './rules';
import type { Player } from './seat';

/** Enough for a tournament with one learner in it. */
export const botNames = ['Raka', 'Sari', 'Bima', 'Hana', 'Ken', 'Yuki', 'Putri', 'Bagus'];

export function botPlayer(
  id = `bot-${randomBytes(6).toString('hex')}`,
  displayName = shuffled(botNames)[0] ?? '',
): Player {
  return { key: id, userId: id, displayName, locale: 'en' };
}

/** How often a bot is right, and how long it takes (ms). */
const habits: Readonly<
  Record<LiveMode, readonly [right: number, least: number, most: number] | null>
> = {
  speedQuiz: [0.7, 2500, 8000],
  kanaBlitz: [0.85, 2200, 4500],
  vocabShowdown: [0.7, 2000, 6000],
  readingSprint: null, // there is nothing to answer
  sentenceBuilder: [0.65, 9000, 18_000],
  particleWar: [0.7, 2500, 7500],
};

/** A bot plays like somebody of the level: now and then wrong, and sometimes too slow. */
export function botMove(
  mode: LiveMode,
  { isRace, time }: ModeRules,
  random: () => number,
): { readonly delay: number | null; readonly isRight: boolean } {
  const habit = habits[mode];
  if (!habit) return { delay: null, isRight: false };
  const [right, least, most] = habit;
  const isTooSlow = !isRace && random() < 0.04;
  const delay = isTooSlow ? time + 1 : least + random() * (most - least);
  return { delay, isRight: random() < right };
}
