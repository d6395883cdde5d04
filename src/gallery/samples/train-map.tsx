/**
 * Draws a labelled ring of stations as an SVG. The array order is the order along the line, and
 * the polygon closes the ring from the last station to the first. Names serve as keys and must
 * stay unique.
 */
const stations = [
  ['新宿', 80, 300],
  ['渋谷', 170, 420],
  ['品川', 330, 470],
  ['東京', 470, 330],
  ['上野', 500, 190],
  ['池袋', 210, 140],
] as const;

/**
 * There is no viewBox, so station coordinates are plain pixels: other numbers here change the room
 * around the ring, not its scale.
 */
export const trainMapSize = { width: 640, height: 600 };

/** A ring line, as large as a small country. */
export const TrainMap = () => (
  <svg {...trainMapSize} role="img" aria-label="山手線">
    <polygon
      points={stations.map(([, x, y]) => `${x},${y}`).join(' ')}
      fill="none"
      stroke="var(--accent)"
      strokeWidth={8}
      strokeLinejoin="round"
    />
    {stations.map(([name, x, y]) => (
      <g key={name} transform={`translate(${x} ${y})`}>
        <circle r={10} fill="var(--raised)" stroke="var(--ink)" strokeWidth={3} />
        <text x={18} y={-12} fill="var(--ink)" fontFamily="var(--jp)" fontWeight={600}>
          {name}
        </text>
      </g>
    ))}
  </svg>
);
