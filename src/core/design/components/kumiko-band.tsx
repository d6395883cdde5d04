/*
 * Draws an ornamental strip as an SVG whose one tile, a single stroked path, repeats across the
 * full width. The pattern picks both the tile's width and the function that writes its path, so
 * the two must be changed together; the weight picks colour and stroke width.
 */
import { useId } from 'react';

type KumikoWeight = 'hair' | 'normal' | 'strong';
type KumikoPattern = 'asanoha' | 'seigaiha';

const colors: Readonly<Record<KumikoWeight, string>> = {
  hair: 'var(--lineFaint)',
  normal: 'var(--line)',
  strong: 'var(--lineStrong)',
};

/** A band of wooden lattice: hemp leaves or waves. An ornament, one to a page. */
export function KumikoBand({
  pattern = 'asanoha',
  weight = 'normal',
  height = 28,
}: {
  pattern?: KumikoPattern;
  weight?: KumikoWeight;
  height?: number;
}) {
  // The fill finds its tile by document-wide id, so two bands on a page need different ones.
  const id = useId();
  // At height 28 a leaf tile is 48 wide and a wave tile 56.
  const width = pattern === 'asanoha' ? (height / 14) * 24 : height * 2;
  const draw = pattern === 'asanoha' ? hempLeaf : waves;
  return (
    <svg width="100%" height={height} aria-hidden="true" style={{ display: 'block' }}>
      <pattern id={id} width={width} height={height} patternUnits="userSpaceOnUse">
        <path
          d={draw(width, height)}
          fill="none"
          stroke={colors[weight]}
          strokeWidth={weight === 'strong' ? 1.1 : 0.9}
        />
      </pattern>
      <rect width="100%" height="100%" fill={`url(#${id})`} />
    </svg>
  );
}

const hempLeaf = (w: number, h: number) =>
  [
    `M${w / 2} 0L${w} ${h / 2}L${w / 2} ${h}L0 ${h / 2}Z`,
    `M${w / 2} 0V${h}M0 ${h / 2}H${w}`,
    `M0 0L${w} ${h}M${w} 0L0 ${h}`,
  ].join('');

/**
 * Three half circles stand on the tile's lower edge. With 56 by 28 the radii are 28, 18.48 and
 * 9.24, so the outermost just reaches the sides and the top.
 */
const waves = (w: number, h: number) =>
  [1, 0.66, 0.33]
    .map((share) => (share * w) / 2)
    .map((radius) => `M${w / 2 - radius} ${h}a${radius} ${radius} 0 0 1 ${2 * radius} 0`)
    .join('');
