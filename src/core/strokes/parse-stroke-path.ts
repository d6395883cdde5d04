import { FormatError } from '../records/json/required';

/** How many numbers each command takes. */
const lengths: { readonly [command: string]: number } = { M: 2, L: 2, C: 6, Q: 4, Z: 0 };

/** Letters stand alone; a sign or a point within a number does not begin another. */
const token = /[-+.\d](?:[-+.\d]|e)*|[^\s,]/gi;

/** Checks the outline of a stroke, and writes it out in full. Throws a `FormatError` that says what is wrong. */
export function parseStrokePath(path: string): string {
  const fail = (problem: string) => new FormatError(`Path "${path}" ${problem}`);
  const tokens = path.match(token) ?? [];
  const parts: string[] = [];
  let command = '';
  for (let at = 0; at < tokens.length; at += lengths[command] ?? 0) {
    const isLetter = /^[a-z]$/i.test(tokens[at] ?? '');
    if (!isLetter && command === '') throw fail('starts with a number, not a command.');
    if (!isLetter && command === 'Z') throw fail('has a number after a close command.');
    if (isLetter) command = tokens[at++] ?? '';
    else if (command === 'M') command = 'L'; // more points are lines to them
    const length = lengths[command];
    if (length === undefined) {
      const known = Object.keys(lengths).join('');
      throw fail(
        `uses the command "${command}", which this build does not know. Both stroke data sets emit only ${known}.`,
      );
    }
    const numbers = Array.from({ length }, (_, index) => tokens[at + index] ?? '');
    const wrong = numbers.find((one) => one === '' || !Number.isFinite(Number(one)));
    if (wrong !== undefined) throw fail(`has "${wrong}" where a number belongs.`);
    parts.push(command, ...numbers);
  }
  if (!parts.includes('M')) throw fail('draws nothing.');
  return parts.join(' ');
}
