import type { ReactNode } from 'react';

import { PartBoundary } from '../components/broken-part';
import { Modal } from './modal';

import styles from './dialog.module.css';

export function Dialog({
  label,
  onClose,
  children,
}: {
  label: string;
  onClose: () => void;
  children: ReactNode;
}) {
  return (
    <Modal label={label} className={styles.dialog} onClose={onClose}>
      <div className={styles.body}>
        <PartBoundary>{children}</PartBoundary>
      </div>
    </Modal>
  );
}
