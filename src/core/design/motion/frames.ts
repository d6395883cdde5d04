/** The first picture already shows the first step: the finger that started it has moved on. */
const firstStep = 1000 / 60;

/**
 * Draws before each picture, with the time since the start (ms), until `draw` answers false. Returns
 * the way to stop it.
 */
export function eachFrame(draw: (elapsed: number) => boolean): () => void {
  let start: number | null = null;
  let frame = requestAnimationFrame(step);
  function step(now: number) {
    start ??= now - firstStep;
    if (draw(now - start)) frame = requestAnimationFrame(step);
  }
  return () => cancelAnimationFrame(frame);
}
