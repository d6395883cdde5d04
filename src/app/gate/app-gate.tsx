import type { ReactNode } from 'react';

import { useWatch } from '../../core/state/react';
import { appGateProvider } from './decide';
import { MaintenancePage } from './maintenance-page';
import { UpdatePage } from './update-page';

import styles from './app-gate.module.css';

/** Lays a page over the application when it may not be used. What is below stands still and stays. */
export function AppGate({ children }: { children: ReactNode }) {
  const gate = useWatch(appGateProvider);
  const isClosed = gate.is !== 'open';
  return (
    <>
      <div className={styles.application} inert={isClosed}>
        {children}
      </div>
      {isClosed && (
        <div className={styles.gate}>
          {gate.is === 'maintenance' ? (
            <MaintenancePage maintenance={gate.maintenance} />
          ) : (
            <UpdatePage requirement={gate.requirement} />
          )}
        </div>
      )}
    </>
  );
}
