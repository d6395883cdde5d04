/**
 * Waits until the page has been drawn and has nothing else to do: for work that must not hold up what
 * the learner looks at. In a page out of sight it does not wait long.
 */
export const whenIdle = (): Promise<void> =>
  new Promise((resolve) => {
    if (typeof requestIdleCallback === 'undefined') resolve();
    else requestIdleCallback(() => resolve(), { timeout: 1000 });
  });
