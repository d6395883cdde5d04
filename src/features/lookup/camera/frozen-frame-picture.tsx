/*
 * Draws the part of a camera frame that holds the lines and lays a mark over each of them. Presses
 * are turned from screen positions into frame positions, matched to a line, and passed on by its
 * index. Canvas, marks and presses all reckon from the same bounds, which keeps them in step at
 * any display size.
 */
import { useLayoutEffect, useRef, type MouseEvent } from 'react';

import { classes } from '../../../core/design/components/classes';
import { pixelsOf, type CameraFrame } from '../../../core/platform/camera-frame';
import type { Box } from '../../../core/platform/text-recognition';
import { useText } from '../../../core/text/language';
import { lineNear, type OcrLine, type OcrSelection } from './ocr-lines';
import type { LineActions } from './use-line-actions';

import styles from './camera.module.css';

/** Half of what a finger needs (px). */
const reach = 24;

/**
 * The picture with a mark on each line. Lines are lower than a finger: a press takes the nearest one.
 * Who hears the page finds the same lines in the list below.
 */
export function FrozenFramePicture({
  frame,
  bounds,
  lines,
  selection,
  actions,
}: {
  frame: CameraFrame;
  bounds: Box;
  lines: readonly OcrLine[];
  selection: OcrSelection;
  actions: LineActions;
}) {
  const t = useText();
  const canvas = useRef<HTMLCanvasElement>(null);
  useLayoutEffect(() => {
    // The negative offsets bring the corner of the bounds to the canvas origin: with left at 100,
    // frame column 100 lands in canvas column 0. What lies outside the canvas is cut off.
    canvas.current?.getContext('2d')?.putImageData(pixelsOf(frame), -bounds.left, -bounds.top);
  }, [frame, bounds]);
  const [width, height] = [bounds.right - bounds.left, bounds.bottom - bounds.top];
  const lineAt = ({ clientX, clientY, currentTarget }: MouseEvent) => {
    const shown = currentTarget.getBoundingClientRect();
    // Frame pixels for each CSS pixel. Bounds 800 wide shown at 400 give 2, so a press 50 px from
    // the left edge lies 100 past bounds.left, and the reach of 24 becomes 48. The one scale
    // serves both axes, so the canvas must keep its proportions.
    const scale = width / shown.width;
    const x = bounds.left + (clientX - shown.left) * scale;
    const y = bounds.top + (clientY - shown.top) * scale;
    return lineNear(lines, { x, y }, reach * scale);
  };
  return (
    <div className={styles.frozen}>
      <canvas
        ref={canvas}
        width={width}
        height={height}
        aria-label={t('Frozen frame, lines marked', 'Gambar beku, baris ditandai')}
        onClick={(event) => {
          const line = lineAt(event);
          if (line) actions.tapLine(line.index);
        }}
        onContextMenu={(event) => {
          // Keeps the browser's own menu away, even when no line is near the press.
          event.preventDefault();
          const line = lineAt(event);
          if (line) actions.holdLine(line.index);
        }}
      />
      {lines.map(({ index, box }) => (
        <span
          key={index}
          className={classes(styles.mark, selection.has(index) && styles.marked)}
          style={{
            left: `${((box.left - bounds.left) / width) * 100}%`,
            top: `${((box.top - bounds.top) / height) * 100}%`,
            width: `${((box.right - box.left) / width) * 100}%`,
            height: `${((box.bottom - box.top) / height) * 100}%`,
          }}
        />
      ))}
    </div>
  );
}
