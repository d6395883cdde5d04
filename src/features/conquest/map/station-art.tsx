/*
 * Draws a station as two separate pieces, dot and name, so that the map can put all names above
 * all dots and fade them together. Sizes and places come from the label-sides helpers, the same
 * ones that chose each label's side. What is drawn therefore matches what was tested for overlaps.
 */
import { classes } from '../../../core/design/components/classes';
import type { StationMark } from '../data/roads';
import { compassStep } from '../network/compass';
import type { ConquestStation } from '../network/conquest-network';
import { hasName, labelBox, labelSize, stationRadius } from '../network/label-sides';

import styles from './map.module.css';

export function StationDot({
  station,
  mark,
  color,
  isNext,
  isHighlighted,
}: {
  station: ConquestStation;
  mark: StationMark;
  color: string;
  isNext: boolean;
  isHighlighted: boolean;
}) {
  // The rings are measured from this radius, 7 or 5, so they grow with the dot. Around a dot of 7
  // the next ring has radius 12 and the highlight 15, so a station can show both.
  const radius = stationRadius(station);
  const { x, y } = station.position;
  return (
    <g transform={`translate(${x} ${y})`} color={color} className={styles.station}>
      <circle r={radius + 1.5} className={styles.ground} />
      <circle r={radius} className={styles[mark]} />
      {mark === 'stamped' && <path d={tick(0.45 * radius)} className={styles.tick} />}
      {mark === 'closed' && <path d={cross(0.55 * radius)} className={styles.cross} />}
      {mark === 'open' && isNext && <circle r={radius + 5} className={styles.next} />}
      {isHighlighted && <circle r={radius + 8} className={styles.highlight} />}
    </g>
  );
}

/**
 * A closed outline with a thick and a thin arm, centred on the dot; the cross below is two open
 * strokes.
 */
const tick = (size: number) => `M${-size} 0L0 ${size}L${size} ${-0.8 * size}L0 ${0.35 * size}Z`;
const cross = (size: number) =>
  `M${-size} ${-size}L${size} ${size}M${-size} ${size}L${size} ${-size}`;

export function StationName({ station, mark }: { station: ConquestStation; mark: StationMark }) {
  const { art, labelSide } = station;
  if (!hasName(station)) return null;
  const box = labelBox(station, labelSide);
  // The text is anchored at the edge of the box that faces the station, so a font of another width
  // grows away from the dot. For a box at left 100 and 48 wide, x is 100 to the east, 124 to the
  // north or south, and 148 to the west.
  const [towards] = compassStep[labelSide];
  return (
    <text
      x={box.left + (box.width * (1 - towards)) / 2}
      y={box.top + box.height / 2}
      fontSize={labelSize(station)}
      textAnchor={towards === 0 ? 'middle' : towards > 0 ? 'start' : 'end'}
      className={classes(
        styles.name,
        art.major && styles.major,
        (mark === 'stamped' || mark === 'open') && styles.reached,
      )}
    >
      {art.name}
    </text>
  );
}
