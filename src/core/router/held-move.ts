/** For tests: the next move from page to page, stopped at its start so that a slow machine sees it. */
export function heldMove(): Promise<ViewTransition> {
  return new Promise((resolve) => {
    const start = document.startViewTransition.bind(document);
    document.startViewTransition = (update) => {
      document.startViewTransition = start;
      const move = start(update);
      void move.ready.then(() => {
        for (const animation of document.getAnimations()) animation.pause();
        resolve(move);
      });
      return move;
    };
  });
}
