/**
 * Waits until the next picture has been drawn: for what would hold it up and need not be in it. A page
 * out of sight draws none.
 */
export const whenDrawn = (): Promise<void> =>
  new Promise((resolve) => {
    if (typeof document === 'undefined' || document.hidden) resolve();
    else requestAnimationFrame(() => setTimeout(resolve));
  });
