import type { Account } from '../../../core/account/account';
import { useServerNow } from '../../../core/account/server-now';
import { sessionProvider } from '../../../core/account/session';
import { FoundingMemberBadge } from '../../../core/design/components/founding-member-badge';
import { Note } from '../../../core/design/components/note';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { EntryRow } from '../rows/entry-row';
import { Value } from '../rows/value';
import type { RowProps } from '../setting-entry';
import { useUsernameEditor } from '../username/username-editor';
import { usernameNote } from './account-facts';

import styles from './account-rows.module.css';

/** Null only while its learner is leaving. */
export const useAccount = (): Account | null =>
  useWatch(sessionProvider, (session) => (session.is === 'active' ? session.account : null));

/** Leads to what others see, once that has an address. */
export function ProfileRow({ entry }: RowProps) {
  const router = useRouter();
  const account = useAccount();
  const username = account?.username;
  return (
    <EntryRow
      entry={entry}
      control={
        <span className={styles.profile}>
          <FoundingMemberBadge joinedAt={account?.createdAt ?? null} />
          <Value text={account?.displayName} />
        </span>
      }
      {...(username && { onTap: () => void router.push(to('/u/:username', { username })) })}
    />
  );
}

export function UsernameRow({ entry }: RowProps) {
  const t = useText();
  const now = useServerNow();
  const openUsernameEditor = useUsernameEditor();
  const account = useAccount();
  const note = account && usernameNote(account, now);
  return (
    <EntryRow
      entry={entry}
      control={<Value text={account?.username && `@${account.username}`} />}
      note={note && <Note>{t(note)}</Note>}
      onTap={() => void openUsernameEditor()}
    />
  );
}
