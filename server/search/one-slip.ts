import { Lists } from '../shared/lists-by-name';

/**
 * Finds the texts that have one letter more, less or other than what is typed, or two in the wrong order: perpustakan,
 * tomorow. One slip leaves the first two letters or the last two as they are, so that few texts are compared.
 */
export function slipFinder(texts: Iterable<string>): (typed: string) => readonly string[] {
  const byEnds = new Lists<string>();
  for (const text of texts) for (const end of endsOf(single(text))) byEnds.add(end, text);
  return (typed) => {
    const near = typed.length < 4 ? [] : endsOf(single(typed)).flatMap(byEnds.of);
    const isNear = (text: string) => isOneSlip(typed, text) || single(typed) === single(text);
    return [...new Set(near.filter(isNear))];
  };
}

/** Which letter is doubled, many are not sure of: tommorow. */
const single = (text: string): string => text.replace(/([a-z])\1/g, '$1');

const endsOf = (text: string): readonly string[] => [`${text.slice(0, 2)}-`, `-${text.slice(-2)}`];

function isOneSlip(typed: string, meant: string): boolean {
  const shorter = Math.min(typed.length, meant.length);
  if (Math.max(typed.length, meant.length) > shorter + 1) return false;
  let [start, end] = [0, 0];
  while (start < shorter && typed[start] === meant[start]) start++;
  while (end < shorter - start && typed.at(-1 - end) === meant.at(-1 - end)) end++;
  const [other = '', right = ''] = [typed, meant].map((one) => one.slice(start, one.length - end));
  const isSwapped = other.length === 2 && other === Array.from(right).toReversed().join('');
  return isSwapped || Math.max(other.length, right.length) <= 1;
}
