/**
 * How much of its room a bar fills, beside one of the highest value. What is little still shows:
 * only nothing has no bar.
 */
export function barShare(value: number, most: number, least: number): number {
  if (value <= 0 || most <= 0) return 0;
  return Math.max(value / most, least);
}
