/** The code of a class, also out of a link that ends in "join" and the code; null where there is none. */
export function parseClassCodeInput(input: string): string | null {
  const text = input.trim();
  const parts = text
    .replace(/[?#].*/, '')
    .split('/')
    .filter(Boolean);
  const join = parts.lastIndexOf('join');
  const code = join < 0 ? undefined : parts[join + 1];
  if (code !== undefined) return upperCase(code);
  return /[/ ]/.test(text) ? null : upperCase(text);
}

const upperCase = (code: string): string | null => code.trim().toUpperCase() || null;
