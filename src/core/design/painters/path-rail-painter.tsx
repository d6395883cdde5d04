import type { InkTone } from '../../models/learn';
import { useBoxSize } from './box-size';

import styles from './shapes.module.css';

interface RailProps {
  /** The place of this node on the path. */
  readonly index: number;
  /** How far its middle lies below the upper edge. */
  readonly nodeCenterY: number;
  /** The way from the node before and to the next one; without them it is the first or the last. */
  readonly above: InkTone | null;
  readonly below: InkTone | null;
}

/** The stretch of the learning path behind one node: it comes from above, sways, and goes on below. */
export function PathRailPainter({ index, nodeCenterY, above, below }: RailProps) {
  const [box, { width, height }] = useBoxSize<SVGSVGElement>();
  const at = (node: number) => width / 2 + railSway(node);
  const [top, bottom] = [nodeCenterY - nodeRadius, nodeCenterY + nodeRadius];
  const wayDown = railPath([at(index), bottom], [at(index + 1), height]);
  return (
    <>
      <svg ref={box} className={styles.cover} aria-hidden="true">
        {above && <Rail tone={above} path={railPath([at(index), 0], [at(index), top])} />}
        {below && <Rail tone={below} path={wayDown} />}
      </svg>
      {below === 'flowing' && <Pulse path={wayDown} top={bottom} height={height - bottom} />}
    </>
  );
}

const nodeRadius = 13;

/** How far the path swings to the side at a node (px). */
export const railSway = (node: number): number =>
  node < 0 ? 0 : Math.sin((node * Math.PI) / 2) * 9;

type Point = readonly [x: number, y: number];

const looks: Readonly<Record<InkTone, { readonly color: string; readonly width: number }>> = {
  cleared: { color: 'var(--accent)', width: 3 },
  flowing: { color: 'var(--accent)', width: 5 },
  ahead: { color: 'var(--line)', width: 2 },
};

function railPath(from: Point, to: Point): string {
  const middle = (from[1] + to[1]) / 2;
  return `M${from}C${from[0]} ${middle} ${to[0]} ${middle} ${to}`;
}

const Rail = ({ tone, path }: { tone: InkTone; path: string }) => (
  <path
    d={path}
    fill="none"
    stroke={looks[tone].color}
    strokeWidth={looks[tone].width}
    strokeLinecap="round"
    strokeDasharray={tone === 'ahead' ? '5 5' : undefined}
  />
);

/**
 * A thicker piece that runs along the rail: a window that moves down over a line that stands still. Only
 * so can the browser move it without drawing the page again and again.
 */
const Pulse = ({ path, top, height }: { path: string; top: number; height: number }) => (
  <div className={styles.pulse} style={{ top, height }}>
    <div>
      <svg aria-hidden="true">
        <path d={path} transform={`translate(0 ${-top})`} />
      </svg>
    </div>
  </div>
);
