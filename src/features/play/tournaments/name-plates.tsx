import { middleOf, width } from './bracket-shape';

import styles from './tournaments.module.css';

/** `free`: nobody has hung up a name there yet. */
export type Plate = 'free' | 'taken' | 'mine';

const [widest, height] = [30, 44];

/** What the ways of a bracket need below them. */
export const plateHeight = height + 1;

/** A name plate for each player, as at a Japanese tournament. The learner's says 私, "I". */
export function NamePlates({ plates, top }: { plates: readonly Plate[]; top: number }) {
  const side = Math.min(widest, (width / plates.length) * 0.75);
  return plates.map((plate, index) => {
    const middle = middleOf(index, plates.length);
    return (
      <g key={index} className={styles[plate]}>
        <rect x={middle - side / 2} y={top} width={side} height={height} rx={side / 8} />
        {plate === 'mine' && (
          <text x={middle} y={top + height / 2} fontSize={side * 0.66}>
            私
          </text>
        )}
      </g>
    );
  });
}
