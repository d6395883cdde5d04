import { useRef, type PointerEvent, type ReactNode } from 'react';

import { classes } from '../components/classes';
import { Modal } from './modal';

import styles from './sheet.module.css';

/** Comes up from the lower edge. The strip at its top drags it down again. */
export function Sheet({
  label,
  aboveBar = false,
  onClose,
  children,
}: {
  label: string;
  aboveBar?: boolean;
  onClose: () => void;
  children: ReactNode;
}) {
  const panel = useRef<HTMLDivElement>(null);
  return (
    <Modal
      label={label}
      className={classes(styles.sheet, aboveBar && styles.aboveBar)}
      onClose={onClose}
    >
      <div ref={panel} className={styles.panel}>
        <div
          className={styles.grip}
          onPointerDown={(event) => drag(event, panel.current, onClose)}
        />
        {children}
      </div>
    </Modal>
  );
}

/** How far (share of its height) or how fast (pixels a millisecond) a sheet is pulled to close it. */
const far = 0.3;
const fast = 0.6;

function drag(start: PointerEvent<HTMLElement>, panel: HTMLElement | null, onClose: () => void) {
  if (!panel) return;
  const grip = start.currentTarget;
  const end = new AbortController();
  grip.setPointerCapture(start.pointerId);
  const pulled = (event: { readonly clientY: number }) =>
    Math.max(0, event.clientY - start.clientY);
  const moved = (event: globalThis.PointerEvent) => {
    panel.style.translate = `0 ${pulled(event)}px`;
  };
  const released = (event: globalThis.PointerEvent) => {
    end.abort();
    const distance = pulled(event);
    const speed = distance / Math.max(1, event.timeStamp - start.timeStamp);
    const closes = distance > panel.offsetHeight * far || speed > fast;
    if (closes && event.type === 'pointerup') onClose();
    else panel.style.translate = '';
  };
  grip.addEventListener('pointermove', moved, { signal: end.signal });
  grip.addEventListener('pointerup', released, { signal: end.signal });
  grip.addEventListener('pointercancel', released, { signal: end.signal });
}
