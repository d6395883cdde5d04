/** The first picture already shows the first step: the finger that started it has moved on. */
const firstStep = 1000 / 60;

/**
 * Draws before each picture, with the time since the start (ms), until `draw` answers false. After a picture
 * it rests for as long as `pause` says (ms). Returns the way to stop it.
 */
export function eachFrame(
  draw: (elapsed: number) => boolean,
  pause: () => number = () => 0,
): () => void {
  let start: number | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let frame = requestAnimationFrame(step);
  function step(now: number) {
    start ??= now - firstStep;
    if (!draw(now - start)) return;
    const rest = pause();
    if (rest > 0) timer = setTimeout(ask, rest);
    else ask();
  }
  function ask() {
    frame = requestAnimationFrame(step);
  }
  return () => {
    clearTimeout(timer);
    cancelAnimationFrame(frame);
  };
}
