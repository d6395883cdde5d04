/** Where a card lies, in the form of styles. */
export type SheetPlace = Readonly<Record<'top' | 'left' | 'width' | 'height', string>>;

export const placeOfSheet = (card: HTMLElement): SheetPlace => ({
  top: `${card.offsetTop}px`,
  left: `${card.offsetLeft}px`,
  width: `${card.offsetWidth}px`,
  height: `${card.offsetHeight}px`,
});

/**
 * Lets a graded card leave over the next one. React has removed it by then; it is shown once more, out
 * of reach, until it is gone. To measure it only now would hold up the next card: `at` is known before.
 */
export const letSheetLeave =
  (card: HTMLElement | null, at: { current: SheetPlace | null }) => () => {
    const place = card?.parentElement;
    if (!card || !place || !at.current) return;
    const style = at.current;
    queueMicrotask(() => {
      const isStill = document.documentElement.dataset.motion === 'reduced';
      if (card.isConnected || !place.isConnected || isStill) return;
      card.inert = true;
      card.ariaHidden = 'true';
      card.dataset.leaving = '';
      Object.assign(card.style, style);
      place.append(card);
      const leave = card.animate({ translate: '-40% 0', rotate: '-4deg', opacity: 0 }, leaving);
      void leave.finished.finally(() => card.remove());
    });
  };

const leaving = { duration: 150, easing: 'ease-in', fill: 'forwards' } as const;
