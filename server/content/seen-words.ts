import { once } from '../../src/core/text/once';
import { allSentences } from './examples';

/** How often sentences have a writing with its reading, such as 雨[あめ], and what stands before it. */
export interface SeenWords {
  readonly timesOf: (name: string) => number;
  /** Above zero where two stand together more often than by chance: 風邪[かぜ] and 引[ひ], or と and 言[い]. */
  readonly attraction: (before: string, pair: string) => number;
}

export const seenWords = once(async (): Promise<SeenWords> => {
  const times = new Map<string, number>();
  const together = new Map<string, number>();
  let all = 0;
  for (const text of await allSentences()) {
    let before = '';
    for (const { 0: pair, index } of text.matchAll(/[々\p{Script=Han}]+\[[^\]]+\]/gu)) {
      const [particle, next] = [text.charAt(index - 1) || '^', text.charAt(index + pair.length)];
      for (const name of new Set([pair, pair + next, particle])) count(times, name);
      count(together, particle + pair);
      if (before) count(together, before + pair);
      before = pair;
      all++;
    }
  }
  // Most stand together once in all sentences, which says little and takes much memory.
  for (const [name, number] of together) if (number === 1) together.delete(name);
  const timesOf = (name: string) => times.get(name) ?? 0;
  return {
    timesOf,
    attraction: (before, pair) =>
      Math.log(
        ((together.get(before + pair) ?? 0) + 1) / ((timesOf(before) * timesOf(pair)) / all + 1),
      ),
  };
});

const count = (times: Map<string, number>, name: string) =>
  times.set(name, (times.get(name) ?? 0) + 1);
