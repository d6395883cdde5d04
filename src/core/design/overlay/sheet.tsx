import { useRef, type PointerEvent, type ReactNode } from 'react';

import { PartBoundary } from '../components/broken-part';
import { classes } from '../components/classes';
import { followDrag } from './drag';
import { Modal } from './modal';
import { SheetGrip } from './sheet-grip';

import styles from './sheet.module.css';

/**
 * Comes up from the lower edge of a phone, and the strip at its top drags it down again. On anything
 * wider it is a dialog in the middle.
 */
export function Sheet({
  label,
  bar,
  staysOpen = false,
  onClose,
  children,
}: {
  label: string;
  /** Stands below it on a phone. */
  bar?: ReactNode;
  staysOpen?: boolean;
  onClose: () => void;
  children: ReactNode;
}) {
  const panel = useRef<HTMLDivElement>(null);
  return (
    <Modal
      label={label}
      className={classes(styles.sheet, !!bar && styles.aboveBar)}
      staysOpen={staysOpen}
      onClose={onClose}
    >
      <div ref={panel} className={styles.panel}>
        {!staysOpen && (
          <div
            className={styles.handle}
            onPointerDown={(event) => pullDown(event, panel.current, onClose)}
          >
            <SheetGrip />
          </div>
        )}
        <PartBoundary>{children}</PartBoundary>
      </div>
      {bar && <div className={styles.bar}>{bar}</div>}
    </Modal>
  );
}

/** How far (share of its height) or how fast (pixels a second) a sheet is pulled to close it. */
const far = 0.3;
const fast = 600;

function pullDown(start: PointerEvent<HTMLElement>, panel: HTMLElement | null, close: () => void) {
  if (!panel) return;
  let pulled = 0;
  panel.style.transition = 'none';
  followDrag(start, {
    moved(distance) {
      pulled = Math.max(0, distance);
      panel.style.translate = `0 ${pulled}px`;
    },
    released(velocity) {
      panel.style.transition = '';
      if (pulled > panel.offsetHeight * far || velocity > fast) close();
      else panel.style.translate = '';
    },
  });
}
