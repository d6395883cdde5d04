import { Button } from '../../core/design/components/button';
import { constructionIcon } from '../../core/design/icons/catalogue';
import type { UiLocale } from '../../core/models/account';
import { clockProvider } from '../../core/platform/clock';
import type { Time } from '../../core/records/time';
import { useScope, useWatch } from '../../core/state/react';
import { clockTime, longDate } from '../../core/text/format';
import { useText, useUiLocale } from '../../core/text/language';
import { systemStatusControllerProvider, type SystemMaintenance } from '../system-status';
import { GatePage } from './gate-page';

export function MaintenancePage({ maintenance }: { maintenance: SystemMaintenance }) {
  const t = useText();
  const locale = useUiLocale();
  const scope = useScope();
  const now = useWatch(clockProvider).now();
  const { message, estimatedEnd } = maintenance;
  return (
    <GatePage
      gateKey="maintenance"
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
            ? t('Expected back any moment now', 'Perkiraan buka lagi sebentar lagi')
            : t('Expected back around ', 'Perkiraan buka lagi sekitar ') +
              momentText(estimatedEnd, now, locale)
      }
      action={
        <Button onTap={() => void scope.control(systemStatusControllerProvider).poll()}>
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
  return isToday ? clock : `${longDate(time, locale)} ${clock}`;
}
