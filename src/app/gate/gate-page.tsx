import type { ReactNode } from 'react';

import { clientIdentityProvider } from '../../core/account/api';
import { Button } from '../../core/design/components/button';
import { KumikoBand } from '../../core/design/components/kumiko-band';
import { PageFrame } from '../../core/design/components/page-frame';
import { Icon, type IconSource } from '../../core/design/icons/icon';
import { useCopyTextWithNotice } from '../../core/design/overlay/copy-text';
import { MascotView } from '../../core/mascot/mascot-view';
import type { MascotState } from '../../core/models/mascot';
import { useWatch } from '../../core/state/react';
import { appEnvProvider } from '../../core/system/environment';
import { useText } from '../../core/text/language';

import styles from './gate-page.module.css';

/** Closes the application: what has happened, when it ends, and what support will ask for. */
export function GatePage({
  mascot,
  icon,
  title,
  body,
  detail,
  action,
  gateKey,
}: {
  mascot: MascotState;
  icon: IconSource;
  title: string;
  body: string;
  detail?: string | false | null;
  action?: ReactNode;
  gateKey: string;
}) {
  return (
    <>
      <div className={styles.band}>
        <KumikoBand />
      </div>
      <PageFrame width="narrow" layout="gate">
        <div className={styles.gate}>
          <MascotView
            state={mascot}
            instead={
              <span className={styles.icon}>
                <Icon of={icon} size={32} />
              </span>
            }
          />
          <h1>{title}</h1>
          <p>{body}</p>
          {detail && <p className={styles.detail}>{detail}</p>}
          {action}
          <GatePanel gateKey={gateKey} />
        </div>
      </PageFrame>
    </>
  );
}

function GatePanel({ gateKey }: { gateKey: string }) {
  const t = useText();
  const copyTextWithNotice = useCopyTextWithNotice();
  const { packageName, version, buildNumber } = useWatch(clientIdentityProvider);
  const { flavor, apiBaseUrl } = useWatch(appEnvProvider);
  const details = `${packageName} ${version} (${buildNumber}) ${flavor}\n${apiBaseUrl}\n${gateKey}`;
  return (
    <footer className={styles.panel}>
      <p>{buildNumber > 0 ? `Build ${version} (${buildNumber})` : packageName}</p>
      <Button wide look="plain" onTap={() => void copyTextWithNotice(details)}>
        {t('Copy these details', 'Salin detail ini')}
      </Button>
    </footer>
  );
}
