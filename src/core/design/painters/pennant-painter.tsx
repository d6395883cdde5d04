/** A small flag that hangs from the upper edge, as large as asked for. */
export function PennantPainter({
  width,
  height,
  fill,
  outline,
}: {
  width: number;
  height: number;
  fill: string;
  outline: string;
}) {
  const edges = `M0 0L${width / 2} ${height * 0.42}L${width} 0`;
  return (
    <svg width={width} height={height} aria-hidden="true">
      <path d={`${edges}Z`} fill={fill} />
      <path d={edges} fill="none" stroke={outline} strokeWidth="1.2" />
    </svg>
  );
}
