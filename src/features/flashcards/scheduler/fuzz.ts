/**
 * From 0.95 to 1.05, always the same for the same card. So cards that were learned together do not
 * all return on one day, and two devices still agree.
 */
export const reviewFuzzFactor = (seed: string): number => (fnv1a32(seed) / 0xffffffff) * 0.1 + 0.95;

export function fnv1a32(text: string): number {
  let hash = 2_166_136_261;
  for (let index = 0; index < text.length; index++) {
    hash = Math.imul(hash ^ text.charCodeAt(index), 16_777_619);
  }
  return hash >>> 0;
}
