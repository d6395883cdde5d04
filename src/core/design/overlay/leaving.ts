/**
 * Lets a closed box go the way it came. React has removed it by then; its elements are shown once
 * more, out of reach, until their animation ends.
 */
export function letLeave(dialog: HTMLDialogElement): void {
  const scope = dialog.closest<HTMLElement>('.theme');
  const scrolled = [...dialog.querySelectorAll('*')]
    .filter(({ scrollTop }) => scrollTop > 0)
    .map((element) => ({ element, top: element.scrollTop }));
  queueMicrotask(() => {
    if (!scope || scope.isConnected || isStill()) return;
    scope.inert = true;
    document.body.append(scope);
    dialog.popover = 'manual';
    dialog.dataset.leaving = '';
    dialog.showPopover();
    for (const { element, top } of scrolled) element.scrollTop = top;
    const moves = dialog.getAnimations({ subtree: true }).map(({ finished }) => finished);
    void Promise.allSettled(moves).then(() => scope.remove());
  });
}

const isStill = () =>
  document.documentElement.dataset.motion === 'reduced' || !('popover' in HTMLElement.prototype);
