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
  return (
    <svg ref={box} className={styles.cover} aria-hidden="true">
      {above && (
        <Rail tone={above} from={[at(index), 0]} to={[at(index), nodeCenterY - nodeRadius]} />
      )}
      {below && (
        <Rail
          tone={below}
          from={[at(index), nodeCenterY + nodeRadius]}
          to={[at(index + 1), height]}
        />
      )}
    </svg>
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

function Rail({ tone, from, to }: { tone: InkTone; from: Point; to: Point }) {
  const { color, width } = looks[tone];
  const middle = (from[1] + to[1]) / 2;
  const rail = {
    d: `M${from}C${from[0]} ${middle} ${to[0]} ${middle} ${to}`,
    fill: 'none',
    stroke: color,
    strokeLinecap: 'round',
  } as const;
  return (
    <>
      <path {...rail} strokeWidth={width} strokeDasharray={tone === 'ahead' ? '5 5' : undefined} />
      {tone === 'flowing' && (
        <path {...rail} className={styles.pulse} strokeWidth="7" pathLength="1" />
      )}
    </>
  );
}
