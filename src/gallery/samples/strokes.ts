import type { GridPoint, StrokeData } from '../../core/design/painters/glyph';

const lines: readonly (readonly GridPoint[])[] = [
  [
    [130, 590],
    [500, 612],
    [890, 600],
  ],
  [
    [512, 850],
    [516, 400],
    [510, -70],
  ],
  [
    [496, 590],
    [430, 430],
    [300, 260],
    [110, 120],
  ],
  [
    [530, 590],
    [610, 430],
    [740, 270],
    [920, 150],
  ],
];

/** The four strokes of 木, as a brush would write them. */
export const tree: StrokeData = { outlines: lines.map(brushed), medians: lines };

function brushed(line: readonly GridPoint[]): string {
  const edge = (side: number) =>
    line.map(([x, y], index) => {
      const [fromX, fromY] = line[index - 1] ?? [x, y];
      const [toX, toY] = line[index + 1] ?? [x, y];
      const length = Math.hypot(toX - fromX, toY - fromY);
      const half = (side * (38 - index * 5)) / length;
      return `${x - (toY - fromY) * half} ${y + (toX - fromX) * half}`;
    });
  return `M${[...edge(1), ...edge(-1).reverse()].join('L')}Z`;
}
