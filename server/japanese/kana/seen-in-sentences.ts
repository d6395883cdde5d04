import { once } from '../../../src/core/text/once';
import { allSentences } from '../../content/sentences';
import { linesOf } from '../../content/text-tables';

/** Of daily life, which the sentences rarely show. Each counts as if it had been seen some times. */
const phrases = linesOf(new URL('phrases.txt', import.meta.url));
const timesOfPhrase = 8;

/** How often sentences have a writing with its reading, such as 雨[あめ], and what stands before it. */
export interface SeenInSentences {
  readonly timesOf: (name: string) => number;
  /** Above zero where two stand together more often than by chance: 風邪[かぜ] and 引[ひ], or と and 言[い]. */
  readonly attraction: (before: string, pair: string) => number;
}

export const seenInSentences = once(async (): Promise<SeenInSentences> => {
  const times = new Map<string, number>();
  const before = new Map<string, Map<string, number>>();
  let all = 0;
  const common = Array.from({ length: timesOfPhrase }, () => phrases).flat();
  for (const text of [...(await allSentences()), ...common]) {
    let last = '';
    for (const { 0: pair, index } of text.matchAll(/[々\p{Script=Han}]+\[[^\]]+\]/gu)) {
      const [particle, next] = [text.charAt(index - 1), text.charAt(index + pair.length)];
      const known = before.get(pair) ?? new Map<string, number>();
      before.set(pair, known);
      for (const name of [particle, last]) if (name) count(known, name);
      for (const name of [particle, pair, next && pair + next]) if (name) count(times, name);
      last = pair;
      all++;
    }
  }
  // Most stand together once in all sentences, which says little and takes much memory.
  for (const [pair, known] of before) {
    for (const [name, number] of known) if (number === 1) known.delete(name);
    if (known.size === 0) before.delete(pair);
  }
  const timesOf = (name: string) => times.get(name) ?? 0;
  return {
    timesOf,
    attraction: (name, pair) => {
      const together = before.get(pair)?.get(name) ?? 0;
      return Math.log((together + 1) / ((timesOf(name) * timesOf(pair)) / all + 1));
    },
  };
});

const count = (times: Map<string, number>, name: string) =>
  times.set(name, (times.get(name) ?? 0) + 1);
