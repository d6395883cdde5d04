import { useState } from 'react';

import { useServerNow } from '../../core/account/server-now';
import { Button } from '../../core/design/components/button';
import { constructionIcon } from '../../core/design/icons/catalogue';
import type { UiLocale } from '../../core/models/account';
import type { Time } from '../../core/records/time';
import { useNotifier } from '../../core/state/react';
import {
  systemStatusControllerProvider,
  type SystemMaintenance,
} from '../../core/system/system-status';
import { clockTime, formatLongDate } from '../../core/text/format';
import { useText, useUiLocale } from '../../core/text/language';
import { GatePage } from './gate-page';

export function MaintenanceScreen({ maintenance }: { maintenance: SystemMaintenance }) {
  const t = useText();
  const locale = useUiLocale();
  // Every poll draws the screen anew, so that it notices when the expected end has passed.
  const [, status] = useNotifier(systemStatusControllerProvider);
  const now = useServerNow();
  const [isChecking, setChecking] = useState(false);
  const check = async () => {
    setChecking(true);
    await status.poll();
    setChecking(false);
  };
  const { message, estimatedEnd } = maintenance;
  return (
    <GatePage
      gateKey="maintenance"
      mascot="sysMaintenance"
      icon={constructionIcon}
      title={t('Velunkora is closed for a moment', 'Velunkora sedang tutup sebentar')}
      body={
        message
          ? t(message)
          : t(
              "We're doing some work on Velunkora. Your progress is safe.",
              'Kami sedang memperbaiki beberapa hal. Progresmu aman.',
            )
      }
      detail={
        estimatedEnd === null
          ? null
          : estimatedEnd <= now
            ? t('Expected back any moment now', 'Sebentar lagi buka kembali')
            : t('Expected back around ', 'Perkiraan buka lagi sekitar ') +
              momentText(estimatedEnd, now, locale)
      }
      action={
        <Button busy={isChecking} onTap={() => void check()}>
          {t('Check again', 'Cek lagi')}
        </Button>
      }
    />
  );
}

/** Only the time for today. */
function momentText(time: Time, now: Time, locale: UiLocale): string {
  const isToday = new Date(time).toDateString() === new Date(now).toDateString();
  const clock = clockTime(time, locale);
  return isToday ? clock : `${formatLongDate(time, locale)} ${clock}`;
}
