/*
 * Draws one row for a friend request, with separate components for received and sent ones. Both
 * take the expiry minus the current server time, turn it into the subtitle and open the person's
 * profile on a tap. Answers leave as friend commands carrying the scope, and the rows keep no
 * state of their own about how a command ended.
 */
import { useServerNow } from '../../../core/account/server-now';
import { Button } from '../../../core/design/components/button';
import { PersonActionChip, PersonRow } from '../../../core/design/components/person-row';
import { useAsk } from '../../../core/design/overlay/ask';
import { useScope } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import type { FriendRequest } from '../person';
import {
  acceptFriendRequest,
  declineFriendRequest,
  withdrawFriendRequest,
} from './friend-commands';
import { requestExpiryText } from './request-expiry';
import { useOpenProfile } from './use-open-profile';

import styles from './friends.module.css';

export function IncomingRequestTile({ request }: { request: FriendRequest }) {
  const t = useText();
  const scope = useScope();
  const openProfile = useOpenProfile();
  const remaining = useRemaining(request);
  // Shared by Dismiss and Decline, so clearing away an expired request sends the same command as
  // refusing a live one.
  const decline = () => void declineFriendRequest(scope, request);
  return (
    <PersonRow
      person={request.person}
      subtitle={t(requestExpiryText(remaining))}
      onTap={() => openProfile(request.person)}
      trailing={
        remaining <= 0 ? (
          <PersonActionChip label={t('Dismiss', 'Tutup')} onTap={decline} />
        ) : (
          <div className={styles.answers}>
            <PersonActionChip label={t('Decline', 'Tolak')} onTap={decline} />
            <Button look="tonal" onTap={() => void acceptFriendRequest(scope, request)}>
              {t('Accept', 'Terima')}
            </Button>
          </div>
        )
      }
    />
  );
}

export function OutgoingRequestTile({ request }: { request: FriendRequest }) {
  const t = useText();
  const scope = useScope();
  const ask = useAsk();
  const openProfile = useOpenProfile();
  const name = request.person.displayName;
  const withdraw = async () => {
    // The command waits for this answer, and a falsy one leaves the request as it was.
    const isSure = await ask({
      title: t(`Withdraw your request to ${name}?`, `Tarik permintaan ke ${name}?`),
      body: t(
        'It disappears from their list. You can send a new one any time.',
        'Permintaan itu hilang dari daftarnya. Kamu bisa mengirim yang baru kapan saja.',
      ),
      yes: t('Withdraw', 'Tarik lagi'),
    });
    if (isSure) await withdrawFriendRequest(scope, request);
  };
  return (
    <PersonRow
      person={request.person}
      subtitle={t(requestExpiryText(useRemaining(request)))}
      onTap={() => openProfile(request.person)}
      trailing={
        <PersonActionChip label={t('Withdraw', 'Tarik lagi')} onTap={() => void withdraw()} />
      }
    />
  );
}

/**
 * Zero or less means expired, which is the limit both the subtitle and the incoming row's buttons
 * test. It calls a hook, so it has to run unconditionally on each render, as the inline call in
 * the outgoing subtitle does.
 */
const useRemaining = ({ expiresAt }: FriendRequest) => expiresAt - useServerNow();
