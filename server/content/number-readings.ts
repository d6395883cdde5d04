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
  const begin = tens === 0 ? '' : `${tens === 1 ? '' : (ones[tens]?.[0] ?? '')}じゅう`;
  return (ones[rest] ?? []).map((end) => begin + end);
}
