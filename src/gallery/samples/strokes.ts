/*
 * Makes sample stroke data from four curves. Each curve is sampled into a centre line, kept as its
 * median, and then widened into a closed outline that tapers towards its end.
 */
import type { GridPoint, StrokeData } from '../../core/design/painters/glyph';

const steps = 12;

/** One pull of the brush, bent towards a point beside it. */
const pull = (from: GridPoint, bend: GridPoint, to: GridPoint): readonly GridPoint[] =>
  Array.from({ length: steps + 1 }, (_, step) => {
    // Runs from 0 to 1, both ends included, so a pull has 13 points. Halfway, the first stroke is
    // at x = 0.25·140 + 0.5·500 + 0.25·880 = 505.
    const way = step / steps;
    const at = (axis: 0 | 1) =>
      (1 - way) ** 2 * from[axis] + 2 * (1 - way) * way * bend[axis] + way ** 2 * to[axis];
    return [at(0), at(1)];
  });

const lines = [
  pull([140, 585], [500, 620], [880, 600]),
  pull([512, 850], [516, 400], [512, -60]),
  pull([490, 590], [390, 290], [100, 110]),
  pull([534, 590], [650, 290], [930, 130]),
];

/** The four strokes of 木. */
export const tree: StrokeData = { outlines: lines.map(brushed), medians: lines };

function brushed(line: readonly GridPoint[]): string {
  const edge = (side: number) =>
    line.map(([x, y], index) => {
      // At either end the missing neighbour is replaced by the point itself, so the direction
      // comes from the one neighbour left.
      const [fromX, fromY] = line[index - 1] ?? [x, y];
      const [toX, toY] = line[index + 1] ?? [x, y];
      // Dividing by the length makes the offset 36 units at the start, 30.5 halfway and 14 at the
      // end, however far apart the points lie. Neighbours must differ, or this divides by zero.
      const half = (side * (36 - 22 * (index / steps) ** 2)) / Math.hypot(toX - fromX, toY - fromY);
      return `${x - (toY - fromY) * half} ${y + (toX - fromX) * half}`;
    });
  // The second edge is reversed so that the path goes down one side and back up the other without
  // crossing itself.
  return `M${[...edge(1), ...edge(-1).reverse()].join('L')}Z`;
}
