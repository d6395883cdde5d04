/*
 * Shows one friend as a row that opens the profile on tap, with a remove button and a menu to
 * block or report. Removal asks first and then goes to removeFromFriends, which runs under the
 * friend's command name. Progress is not tracked here, because the list leaves out rows whose
 * command is running.
 */
import { memo } from 'react';

import { IconButton } from '../../../core/design/components/button';
import { PersonRow } from '../../../core/design/components/person-row';
import { personRemoveIcon } from '../../../core/design/icons/catalogue';
import { useAsk } from '../../../core/design/overlay/ask';
import { useScope } from '../../../core/state/react';
import { shortDate } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import { BlockReportMenu } from '../block-report-menu';
import type { Friend } from '../person';
import { removeFromFriends } from './friend-commands';
import { useOpenProfile } from './use-open-profile';

import styles from './friends.module.css';

/**
 * The list renders again whenever a command starts or ends; memo spares the rows whose Friend
 * object is still the same one. The subtitle comes from a hook called inside the JSX, so that call
 * must not become conditional.
 */
export const FriendTile = memo(function FriendTile({ friend }: { friend: Friend }) {
  const openProfile = useOpenProfile();
  const { person } = friend;
  return (
    <PersonRow
      person={person}
      subtitle={useSubtitle(friend)}
      onTap={() => openProfile(person)}
      trailing={
        <div className={styles.actions}>
          <RemoveButton friend={friend} />
          <BlockReportMenu target={{ userId: person.id, displayName: person.displayName }} />
        </div>
      }
    />
  );
});

function useSubtitle({ person: { username }, friendSince }: Friend): string {
  // Both hooks stand before the early return, so that they run in the same order on each render.
  const t = useText();
  const locale = useUiLocale();
  if (friendSince === null) return username === null ? '' : `@${username}`;
  const date = shortDate(friendSince, locale);
  return t(`Friends since ${date}`, `Berteman sejak ${date}`);
}

function RemoveButton({ friend }: { friend: Friend }) {
  const t = useText();
  const scope = useScope();
  const ask = useAsk();
  const name = friend.person.displayName;
  const remove = async () => {
    const isSure = await ask({
      title: t(`Remove ${name}?`, `Keluarkan ${name} dari daftar teman?`),
      body: t(
        "You'll both drop off each other's list. Either of you can send a new request later.",
        'Kalian hilang dari daftar teman masing-masing. Kalian tetap bisa saling mengirim permintaan lagi nanti.',
      ),
      yes: t('Remove', 'Keluarkan'),
      dangerous: true,
    });
    // Nothing happens without a yes. Notices about success or failure come from the command, so
    // none are raised here.
    if (isSure) await removeFromFriends(scope, friend);
  };
  return (
    <IconButton
      icon={personRemoveIcon}
      size={20}
      label={t(`Remove ${name}`, `Keluarkan ${name} dari daftar teman`)}
      onTap={() => void remove()}
    />
  );
}
