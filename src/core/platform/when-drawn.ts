/**
 * Runs once the next picture is there: for what would hold it up and need not be in it. A page out of sight
 * draws none, so nothing waits there. Returns the way to stop it.
 */
export function whenDrawn(run: () => void): () => void {
  if (typeof document === 'undefined' || document.hidden) {
    run();
    return () => {};
  }
  let timer: ReturnType<typeof setTimeout>;
  const frame = requestAnimationFrame(() => (timer = setTimeout(run)));
  return () => {
    cancelAnimationFrame(frame);
    clearTimeout(timer);
  };
}
