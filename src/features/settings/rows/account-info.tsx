import { isSignedOut } from '../../../core/account/account';
import { sessionProvider } from '../../../core/account/session';
import { SettingValueText } from '../../../core/design/components/setting-row';
import { SkeletonBlock, SkeletonShimmer } from '../../../core/design/components/skeleton';
import { settingsBootstrapControllerProvider } from '../../../core/settings/account-settings';
import type { SettingsBootstrap } from '../../../core/settings/settings-bootstrap';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';

/** Something that only the account knows; null until the server has told it. */
export const useAccountInfo = <T,>(select: (told: SettingsBootstrap) => T): T | null =>
  useWatch(settingsBootstrapControllerProvider, ({ known }) => known && select(known.value));

/** Who has just signed out sees the page for a moment more: nothing has failed there. */
export function useIsAccountLoading(): boolean {
  const isLeaving = useWatch(sessionProvider, isSignedOut);
  return useWatch(
    settingsBootstrapControllerProvider,
    ({ known, isLoading }) => !known && (isLoading || isLeaving),
  );
}

/** In the place of a value that the server has not told. */
export function MissingValue() {
  const t = useText();
  if (useIsAccountLoading()) {
    return (
      <SkeletonShimmer>
        <SkeletonBlock width={72} height={16} radius={4} />
      </SkeletonShimmer>
    );
  }
  return <SettingValueText text={t("Couldn't load", 'Gagal dimuat')} placeholder />;
}
