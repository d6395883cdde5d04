/** The XP at which a level begins: 0, 100, 300, 600, 1000, ... */
const levelStartXp = (level: number): number => (level < 2 ? 0 : 50 * level * (level - 1));

export const levelForXp = (xp: number): number =>
  xp <= 0 ? 1 : Math.max(1, Math.floor((1 + Math.sqrt(1 + (8 * xp) / 100)) / 2));

/** Where a learner stands, and how much the next level still takes. */
export function levelProgressOf(xp: number): { readonly level: number; readonly xpToNext: number } {
  const level = levelForXp(xp);
  return { level, xpToNext: Math.max(1, levelStartXp(level + 1) - Math.max(0, xp)) };
}
