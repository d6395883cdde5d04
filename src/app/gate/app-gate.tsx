import { useLayoutEffect, useRef, type ReactNode } from 'react';

import { addModal } from '../../core/design/overlay/top-modal';
import { useLayer } from '../../core/router/layers';
import { useWatch } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { appGateProvider, type AppGateState } from './decide';
import { MaintenanceScreen } from './maintenance-screen';
import { UpdateRequiredScreen } from './update-required-screen';

import styles from './app-gate.module.css';

/** Lays a screen over the application when it may not be used. What is below stands still and stays. */
export function AppGate({ children }: { children: ReactNode }) {
  const gate = useWatch(appGateProvider);
  const isClosed = gate.is !== 'GateOpen';
  return (
    <>
      <div className={styles.application} data-covered={isClosed}>
        {children}
      </div>
      {isClosed && <ClosedGate gate={gate} />}
    </>
  );
}

/** A modal dialog: it also covers sheets that are open, and the focus returns to where it was. */
function ClosedGate({ gate }: { gate: Exclude<AppGateState, { is: 'GateOpen' }> }) {
  const t = useText();
  const box = useRef<HTMLDialogElement>(null);
  useLayer('gate');
  useLayoutEffect(() => {
    const dialog = box.current;
    if (!dialog) return undefined;
    dialog.showModal();
    dialog.focus(); // not its first button: nothing has been chosen yet
    /** A sheet that opens later, or a press that closes the gate, must not uncover the application. */
    const stayOnTop = ({ target }: Event) => {
      const isOther = target instanceof HTMLDialogElement && target !== dialog && target.open;
      if (!isOther && dialog.open) return;
      dialog.close();
      dialog.showModal();
    };
    document.addEventListener('toggle', stayOnTop, true);
    const release = addModal(dialog);
    return () => {
      release();
      document.removeEventListener('toggle', stayOnTop, true);
      dialog.close();
    };
  }, []);
  return (
    <dialog
      ref={box}
      tabIndex={-1}
      className={styles.gate}
      aria-label={t('Closed', 'Sedang tutup')}
    >
      {gate.is === 'GateMaintenance' ? (
        <MaintenanceScreen maintenance={gate.maintenance} />
      ) : (
        <UpdateRequiredScreen requirement={gate.requirement} />
      )}
    </dialog>
  );
}
