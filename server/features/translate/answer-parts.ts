import { inKana, withoutReadings, type AnnotatedText } from '../../content/text-tables';

/** Which sentences of an answer say each of these: those that are more like it than like the others. */
export function partsFor(models: readonly AnnotatedText[], answer: string): readonly string[] {
  const pairs = models.map((model) => pairsIn(`${withoutReadings(model)} ${inKana(model)}`));
  const parts = models.map(() => '');
  for (const sentence of answer.match(/[^。.！!？?\n]+[。.！!？?\n]*/g) ?? []) {
    const own = Array.from(pairsIn(sentence));
    const shared = pairs.map((theirs) => own.filter((pair) => theirs.has(pair)).length);
    parts[shared.indexOf(Math.max(...shared))] += sentence;
  }
  // Who writes no full stop says several in one.
  return parts.map((part) => part || answer);
}

const pairsIn = (text: string): ReadonlySet<string> =>
  new Set(Array.from(text, (_, at) => text.slice(at, at + 2)));
