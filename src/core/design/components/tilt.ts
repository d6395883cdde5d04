const degree = 0.0174533;

/** A tilt of at most 5 degrees that is always the same for the same text, in radians. */
export function tiltForText(text: string): number {
  let hash = 0;
  for (let index = 0; index < text.length; index++) {
    hash = (Math.imul(hash, 31) + text.charCodeAt(index)) & 0x7fffffff;
  }
  return ((hash % 11) - 5) * degree;
}
