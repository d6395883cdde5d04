import styles from './shapes.module.css';

/** Draws round the inner edge of the box around it. Dashed is where something may still be put. */
export function OutlinePainter({
  color,
  radius,
  strokeWidth,
  dashed = false,
}: {
  /** As in styles: `var(--line)`. */
  color: string;
  radius: number;
  strokeWidth: number;
  dashed?: boolean;
}) {
  return (
    <svg className={styles.cover} aria-hidden="true">
      <rect
        x={strokeWidth / 2}
        y={strokeWidth / 2}
        rx={Math.max(0, radius - strokeWidth / 2)}
        style={{
          width: `calc(100% - ${strokeWidth}px)`,
          height: `calc(100% - ${strokeWidth}px)`,
        }}
        fill="none"
        stroke={color}
        strokeWidth={strokeWidth}
        strokeLinecap="round"
        strokeDasharray={dashed ? '6 4' : undefined}
      />
    </svg>
  );
}
