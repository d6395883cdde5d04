export type SheetSnap = 'peek' | 'half' | 'full';

/** Where a sheet rests, as a share of the height there is. */
export const snapFractions: Readonly<Record<SheetSnap, number>> = {
  peek: 0.3,
  half: 0.6,
  full: 0.92,
};

/** How fast (heights a second) a finger must leave to throw a sheet instead of putting it down. */
const fling = 0.8;

/** Where a sheet goes that is let go of; null sends it away. Velocity is positive upward. */
export function chooseSnap(
  snaps: readonly SheetSnap[],
  position: number,
  velocity: number,
): SheetSnap | null {
  const upward = [...snaps].sort((a, b) => snapFractions[a] - snapFractions[b]);
  const [lowest] = upward;
  if (!lowest) return null;
  if (Math.abs(velocity) < fling) {
    return position < snapFractions[lowest] / 2 ? null : nearestSnap(upward, position);
  }
  if (velocity > 0) {
    const above = upward.find((snap) => snapFractions[snap] > position + 0.001);
    return above ?? upward.at(-1) ?? null;
  }
  return upward.findLast((snap) => snapFractions[snap] < position - 0.001) ?? null;
}

function nearestSnap(snaps: readonly SheetSnap[], position: number): SheetSnap | null {
  const distance = (snap: SheetSnap) => Math.abs(snapFractions[snap] - position);
  return snaps.reduce<SheetSnap | null>(
    (best, snap) => (best && distance(best) <= distance(snap) ? best : snap),
    null,
  );
}
