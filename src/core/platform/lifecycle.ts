/** Calls back each time the application comes to the front again. Returns the way to stop. */
export function onResume(run: () => void): () => void {
  const changed = () => {
    if (document.visibilityState === 'visible') run();
  };
  document.addEventListener('visibilitychange', changed);
  return () => document.removeEventListener('visibilitychange', changed);
}

/** Calls back when the application is put aside; it may be ended without another word. */
export function onPause(run: () => void): () => void {
  const changed = () => {
    if (document.visibilityState === 'hidden') run();
  };
  const stop = onLeave(run);
  document.addEventListener('visibilitychange', changed);
  return () => {
    document.removeEventListener('visibilitychange', changed);
    stop();
  };
}

/** Calls back when the page ends. What has to wait for anything does not happen any more. */
export function onLeave(run: () => void): () => void {
  addEventListener('pagehide', run);
  return () => removeEventListener('pagehide', run);
}
