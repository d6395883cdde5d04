/**
 * Lets a graded card leave over the next one. React has removed it by then; it is shown once more, out
 * of reach, until it is gone.
 */
export const letSheetLeave = (card: HTMLElement | null) => () => {
  const place = card?.parentElement;
  if (!card || !place) return;
  const { offsetTop, offsetLeft, offsetWidth, offsetHeight } = card;
  queueMicrotask(() => {
    const isStill = document.documentElement.dataset.motion === 'reduced';
    if (card.isConnected || !place.isConnected || isStill) return;
    card.inert = true;
    card.ariaHidden = 'true';
    card.dataset.leaving = '';
    Object.assign(card.style, {
      top: `${offsetTop}px`,
      left: `${offsetLeft}px`,
      width: `${offsetWidth}px`,
      height: `${offsetHeight}px`,
    });
    place.append(card);
    const leave = card.animate({ translate: '-40% 0', rotate: '-4deg', opacity: 0 }, leaving);
    void leave.finished.finally(() => card.remove());
  });
};

const leaving = { duration: 150, easing: 'ease-in', fill: 'forwards' } as const;
