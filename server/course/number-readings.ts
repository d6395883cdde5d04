const ones = [
  [''],
  ['いち'],
  ['に'],
  ['さん'],
  ['よん', 'し'],
  ['ご'],
  ['ろく'],
  ['なな', 'しち'],
  ['はち'],
  ['きゅう', 'く'],
];

/** All ways to say a number from 1 to 99, the usual one first. */
export function readingsOfNumber(number: number): readonly string[] {
  const [tens, rest] = [Math.floor(number / 10), number % 10];
  const begins = tens === 1 ? ['じゅう'] : (ones[tens] ?? []).map((ten) => ten && `${ten}じゅう`);
  return begins.flatMap((begin) => (ones[rest] ?? []).map((end) => begin + end));
}
