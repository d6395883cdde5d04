import { useLayoutEffect, useRef, type ReactNode } from 'react';

import { usePageShown } from '../../router/context';
import { useLayerOpen } from '../../router/layers';
import { useLostFocus } from '../../router/lost-focus';
import { isLatePress } from '../late-presses';
import { letLeave } from './leaving';
import { addModal } from './top-modal';

/**
 * A box in the browser's top layer: what is below cannot be reached, Escape closes it, and the focus
 * returns to where it was. A press on the box itself is one beside its content.
 */
export function Modal({
  label,
  className,
  staysOpen = false,
  onClose,
  children,
}: {
  label: string;
  className: string | undefined;
  /** A press beside it does not close it. */
  staysOpen?: boolean;
  onClose: () => void;
  children: ReactNode;
}) {
  const box = useRef<HTMLDialogElement>(null);
  const lastFocus = useRef<HTMLElement | null>(null);
  const isCovered = useLayerOpen('questions');
  const isShown = usePageShown() && !isCovered;
  useLayoutEffect(() => {
    const dialog = box.current;
    // While it cannot be seen it could not take the focus, and would lock what lies above it.
    if (!dialog || !isShown) return undefined;
    const focused = lastFocus.current; // before a page covered it; else its first button
    dialog.showModal();
    if (!navigator.userActivation.hasBeenActive) takeFocus(dialog);
    focused?.focus({ preventScroll: true });
    const releases = [keepAboveKeyboard(dialog), addModal(dialog)];
    return () => {
      for (const release of releases) release();
      dialog.close();
      letLeave(dialog);
    };
  }, [isShown]);
  const follow = useLostFocus(box, isShown);
  return (
    // The keyboard closes it by Escape.
    // oxlint-disable-next-line jsx-a11y/click-events-have-key-events, jsx-a11y/no-noninteractive-element-interactions
    <dialog
      ref={box}
      // A press outside of the box reaches it as a cancel, like Escape.
      {...{ closedby: staysOpen ? 'closerequest' : 'any' }}
      aria-label={label}
      data-raised
      className={className}
      onCancel={(event) => {
        event.preventDefault();
        if (!isLatePress()) onClose();
      }}
      onFocus={(event) => {
        lastFocus.current = event.target;
        follow(event);
      }}
      onBlur={follow}
      onClick={(event) => {
        if (event.target === event.currentTarget && !staysOpen) onClose();
      }}
    >
      {children}
    </dialog>
  );
}

/**
 * For a box that comes before anybody has touched the page, as with a text shared from elsewhere: browsers
 * draw a ring around its first button then, as if somebody had come there by keyboard.
 */
function takeFocus(dialog: HTMLElement): void {
  dialog.tabIndex = -1;
  dialog.focus();
}

/** In some browsers the keyboard covers the lower part of the page without making it smaller. */
function keepAboveKeyboard(dialog: HTMLElement): () => void {
  const viewport = visualViewport;
  if (!viewport) return () => {};
  const measure = () => {
    const covered = innerHeight - viewport.height * viewport.scale;
    dialog.style.setProperty('--keyboard', `${Math.max(0, covered)}px`);
  };
  viewport.addEventListener('resize', measure);
  return () => viewport.removeEventListener('resize', measure);
}
