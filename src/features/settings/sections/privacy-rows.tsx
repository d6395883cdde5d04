import { SettingValueText } from '../../../core/design/components/setting-row';
import { Switch } from '../../../core/design/components/switch';
import type { ProfileVisibility } from '../../../core/models/settings';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { settingsSyncControllerProvider } from '../../../core/settings/settings-sync';
import { useScope } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { MissingValue, useAccountInfo } from '../rows/account-info';
import { EntryRow } from '../rows/entry-row';
import { useOptionSheet, type ChoiceOption } from '../rows/option-sheet';
import { useRowSaveState } from '../rows/save-state';
import type { RowProps, SettingEntry } from '../setting-entry';
import {
  privacyChoicesFrom,
  type FriendRequestPolicy,
  type PrivacyChoices,
} from './privacy-choices';

/** One of them, and how to change it; null until the account is known. */
function usePrivacySetting<F extends keyof PrivacyChoices>(entry: SettingEntry, field: F) {
  const scope = useScope();
  const state = useRowSaveState(entry);
  const value = useAccountInfo(({ settings }) => settings && privacyChoicesFrom(settings)[field]);
  const stage = (next: unknown, previous: unknown) =>
    scope
      .control(settingsSyncControllerProvider)
      .stageAccountSetting(entry.id, { [field]: next }, { [field]: previous });
  return { value, state, stage: value === null ? null : stage };
}

export function PrivacyChoiceRow<T extends ProfileVisibility | FriendRequestPolicy>({
  entry,
  field,
  wire,
  options,
}: RowProps & {
  field: 'profileVisibility' | 'friendRequestPolicy';
  wire: { readonly [value in T]: string };
  options: readonly ChoiceOption<T>[];
}) {
  const t = useText();
  const choose = useOptionSheet();
  const { value, state, stage } = usePrivacySetting(entry, field);
  const chosen = options.find((option) => option.value === value);
  const pick = async (selected: T) => {
    const next = await choose({ title: entry.title, options, selected });
    if (next !== undefined) stage?.(wire[next], wire[selected]);
  };
  return (
    <EntryRow
      entry={entry}
      {...state}
      control={chosen ? <SettingValueText text={t(chosen.label)} /> : <MissingValue />}
      onTap={stage && chosen ? () => void pick(chosen.value) : undefined}
    />
  );
}

export function PrivacyToggleRow({
  entry,
  field,
}: RowProps & { field: 'leaderboardVisible' | 'searchable' }) {
  const t = useText();
  const { value, state, stage } = usePrivacySetting(entry, field);
  const change = (next: boolean) => stage?.(next, value);
  return (
    <EntryRow
      entry={entry}
      {...state}
      control={
        value === null ? (
          <MissingValue />
        ) : (
          <Switch label={t(entry.title)} value={value} onChange={stage ? change : undefined} />
        )
      }
    />
  );
}

export function BlockedUsersRow({ entry }: RowProps) {
  const t = useText();
  const router = useRouter();
  const count = useAccountInfo(({ blockedCount }) => blockedCount);
  const nobody = t('Nobody blocked yet', 'Belum ada yang diblokir');
  const text = count ? t(`${count} blocked`, `${count} diblokir`) : nobody;
  return (
    <EntryRow
      entry={entry}
      control={
        count === null ? <MissingValue /> : <SettingValueText text={text} placeholder={!count} />
      }
      onTap={() => void router.push(to('/settings/privacy/blocked'))}
    />
  );
}
