import { classes } from '../../../core/design/components/classes';

import styles from './hanamaru.module.css';

/** The flower that a teacher draws on good work, for finished tasks. */
export const Hanamaru = ({
  label,
  size = 52,
  drawn = false,
}: {
  /** What it says when it is read aloud. Without one it is an ornament. */
  label?: string;
  size?: number;
  /** Comes stroke by stroke, where the work has just been finished. */
  drawn?: boolean;
}) => (
  <svg
    className={classes(styles.hanamaru, drawn && styles.drawn)}
    width={size}
    height={size}
    viewBox="0 0 100 100"
    {...(label ? { role: 'img', 'aria-label': label } : { 'aria-hidden': true })}
  >
    <path d={flower()} pathLength={1} />
  </svg>
);

const petals = 8;

/** From the middle outward and, without lifting the pen, once around. */
function flower(): string {
  const spiral = Array.from({ length: 61 }, (_, step) => {
    const turns = (step / 60) * 2.2;
    return at(turns - 0.1, 2 + turns * 8);
  });
  const around = Array.from({ length: petals + 1 }, (_, petal) => at(0.27 + petal / petals, 34));
  const [start, ...ends] = around;
  return `M${spiral.join('L')}L${start}${ends.map((end) => `A14 14 0 0 1 ${end}`).join('')}`;
}

function at(turns: number, radius: number): string {
  const angle = turns * 2 * Math.PI;
  const place = (along: number) => (50 + along * radius).toFixed(1);
  return `${place(Math.cos(angle))} ${place(Math.sin(angle))}`;
}
