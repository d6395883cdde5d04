import { useDeferredValue, useState } from 'react';

import { sessionProvider } from '../../core/account/session';
import { useRefresh } from '../../core/data/status/reading-view';
import { PageFrame, PageHeader } from '../../core/design/components/page-frame';
import { PullToRefresh } from '../../core/design/components/pull-to-refresh';
import { SearchField } from '../../core/design/components/search-field';
import { tuneIcon } from '../../core/design/icons/catalogue';
import { useWhenShown } from '../../core/router/page-refresh';
import { settingsBootstrapControllerProvider } from '../../core/settings/account-settings';
import { settingsSyncControllerProvider } from '../../core/settings/settings-sync';
import { useScope } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { AccountState } from './account-state';
import { SettingsSearchResults } from './search/search-results';
import type { SettingsSection } from './sections/all-sections';
import { SettingsSections } from './settings-sections';

import styles from './settings-screen.module.css';

/** Every setting on one page, which can open at one of its sections. */
export function SettingsScreen({ initialSection }: { initialSection?: SettingsSection }) {
  const t = useText();
  const refresh = useNews();
  const [query, search] = useState('');
  /** The section or the setting that was asked for last. */
  const [place, goTo] = useState<string | null>(initialSection ?? null);
  const needle = useDeferredValue(query.trim());
  const find = (id: string) => {
    search('');
    goTo(id);
  };
  return (
    <PullToRefresh onRefresh={refresh}>
      <PageFrame>
        <PageHeader title={t('Settings', 'Pengaturan')} caption="設定" icon={tuneIcon} />
        <SearchField
          hint={t('Search settings', 'Cari pengaturan')}
          value={query}
          onChange={(text) => {
            search(text);
            goTo(null);
          }}
        />
        <div className={styles.body}>
          <AccountState />
          {needle && <SettingsSearchResults query={needle} onFind={find} />}
          {/* Hidden, not taken away: to build it again would hold up the typing. */}
          <div hidden={needle !== ''}>
            <SettingsSections at={needle ? null : place} />
          </div>
        </div>
      </PageFrame>
    </PullToRefresh>
  );
}

/**
 * Reads the account again, also whenever the page is shown: other pages, other devices and the links in
 * mails change it too. What is being saved here is newer than that.
 */
function useNews(): () => Promise<unknown> {
  const scope = useScope();
  const readSettings = useRefresh(settingsBootstrapControllerProvider);
  const refresh = () =>
    Promise.all([readSettings(), scope.control(sessionProvider).refreshAccount()]);
  useWhenShown(() => {
    const isKnown = scope.read(settingsBootstrapControllerProvider).known !== null;
    const isSaving = scope.read(settingsSyncControllerProvider).saveState === 'saving';
    if (isKnown && !isSaving) void refresh();
  });
  return refresh;
}
