import { useEffectEvent, useLayoutEffect, useRef } from 'react';

import type { Canvas, Painter, Size } from './painter';

import styles from './canvas.module.css';

/** Nobody sees finer dots than these, and a phone has to fill every one of them. */
const finest = 2;

/**
 * Covers the box around it with what the painter draws. It draws again for another painter only: keep
 * the painter (`useMemo`) while its inputs are the same. What moves by itself tells of its `changes`.
 */
export function PaintedCanvas({
  painter,
  changes,
}: {
  painter: Painter;
  changes?: (told: () => void) => () => void;
}) {
  const element = useRef<HTMLCanvasElement>(null);
  const size = useRef<Size>({ width: 0, height: 0 }); // to ask the element would lay out the page
  const paint = useEffectEvent(() => {
    const canvas = element.current?.getContext('2d');
    if (canvas) drawAnew(canvas, size.current, painter);
  });
  useLayoutEffect(() => paint(), [painter]);
  useLayoutEffect(() => changes?.(() => paint()), [changes]);
  useLayoutEffect(() => {
    if (!element.current) return undefined;
    const watch = new ResizeObserver(([entry]) => {
      size.current = entry?.contentRect ?? size.current;
      paint();
    });
    watch.observe(element.current);
    return () => watch.disconnect();
  }, []);
  return <canvas ref={element} className={styles.canvas} aria-hidden="true" />;
}

function drawAnew(canvas: Canvas, { width, height }: Size, painter: Painter): void {
  const element = canvas.canvas;
  if (width === 0 || height === 0) return; // not to be seen yet
  const density = Math.min(devicePixelRatio, finest);
  const [across, down] = [Math.round(width * density), Math.round(height * density)];
  // Setting the size empties the canvas, but makes a new one too.
  if (element.width !== across || element.height !== down) {
    Object.assign(element, { width: across, height: down });
  }
  canvas.reset();
  canvas.scale(density, density);
  painter(canvas, { width, height });
}
