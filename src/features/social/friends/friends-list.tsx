/*
 * Lays out incoming requests, outgoing requests and friends from three separate readings. It waits
 * until each has either data or a failure, then shows what is known, with at most one error view
 * and one stale note for all three. Rows with a running command are filtered out by the names from
 * friend-commands, so a row vanishes as soon as it is acted on and returns if the command fails
 * and leaves it in the list.
 */
import type { Reading } from '../../../core/data/reading';
import { List, SurfaceCard } from '../../../core/design/components/card';
import { ErrorStateView } from '../../../core/design/components/error-state';
import { LongList } from '../../../core/design/components/long-list';
import { StaleNote } from '../../../core/design/components/stale-note';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { groupIcon } from '../../../core/design/icons/catalogue';
import { commands } from '../../../core/state/commands';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import type { Friend, FriendRequest } from '../person';
import { friendCommand, requestCommand } from './friend-commands';
import { friendsControllerProvider, incomingRequests, outgoingRequests } from './friend-lists';
import { FriendTile } from './friend-tile';
import { IncomingRequestTile, OutgoingRequestTile } from './request-tiles';

import styles from './friends.module.css';

/** Who waits for an answer, who is asked, and who is a friend. Each list stands without the others. */
export function FriendsList({ onRetry }: { onRetry: () => void }) {
  const t = useText();
  // Watched, so the lists are filtered anew when a command begins or ends.
  const busy = useWatch(commands);
  const incoming = useWatch(incomingRequests);
  const outgoing = useWatch(outgoingRequests);
  const friends = useWatch(friendsControllerProvider);
  const lists = [incoming, outgoing, friends];
  // A failure counts as an answer here, so one broken list does not keep the others behind the
  // loading view for good.
  if (lists.some(({ known, failure }) => !known && !failure)) {
    return <LoadingStateView label={t('Friends', 'Teman')} />;
  }
  // Past the check above, a list without data must have a failure. The first in the order of the
  // array is shown, and a list that failed but still has data does not count as missing.
  const missing = lists.find(({ known }) => !known)?.failure;
  const stale = lists.find((list) => list.stale)?.stale;
  // An unknown list counts as empty. While "friend:7" is busy, the friend whose person has id 7 is
  // left out. The comma in <T,> keeps a .tsx file from reading the type parameter as a tag.
  const shown = <T,>(list: Reading<readonly T[]>, commandOf: (one: T) => string) =>
    (list.known?.value ?? []).filter((one) => !busy.has(commandOf(one)));
  return (
    <div className={styles.lists}>
      {missing && <ErrorStateView failure={missing} onRetry={onRetry} />}
      {stale && <StaleNote cause={stale} onRetry={onRetry} />}
      <IncomingRequests requests={shown(incoming, requestCommand)} />
      <OutgoingRequests requests={shown(outgoing, requestCommand)} />
      {friends.known && <Friends friends={shown(friends, friendCommand)} />}
    </div>
  );
}

function IncomingRequests({ requests }: { requests: readonly FriendRequest[] }) {
  const t = useText();
  // Counted after filtering: with two requests and one being answered, the title says 1.
  const count = requests.length;
  // Empty and unknown look alike here; an unknown list is already accounted for by the error view
  // above.
  if (count === 0) return null;
  return (
    <SurfaceCard>
      <h2 className={styles.loudTitle}>
        {t(`Waiting for you (${count})`, `Menunggu jawabanmu (${count})`)}
      </h2>
      <div className={styles.requests}>
        {requests.map((request) => (
          <IncomingRequestTile key={request.id} request={request} />
        ))}
      </div>
    </SurfaceCard>
  );
}

function OutgoingRequests({ requests }: { requests: readonly FriendRequest[] }) {
  const t = useText();
  if (requests.length === 0) return null;
  return (
    <section>
      <h2 className={styles.title}>{t('Waiting on a reply', 'Menunggu balasan')}</h2>
      <List>
        {requests.map((request) => (
          <div key={request.id} className={styles.tile}>
            <OutgoingRequestTile request={request} />
          </div>
        ))}
      </List>
    </section>
  );
}

/**
 * Rendered only when the friends are known, so the empty state never stands for a failed read. It
 * does appear while the last friend is hidden by a running removal.
 */
function Friends({ friends }: { friends: readonly Friend[] }) {
  const t = useText();
  return (
    <section>
      <h2 className={styles.title}>{t('Your friends', 'Daftar teman')}</h2>
      {friends.length === 0 && (
        <EmptyStateView
          icon={groupIcon}
          watermark="友"
          title={t('No friends yet', 'Belum ada teman')}
          body={t(
            'Friends appear here once a friend request is accepted.',
            'Teman muncul di sini setelah permintaan pertemanan diterima.',
          )}
        />
      )}
      <LongList rowHeight={70}>
        {friends.map((friend) => (
          <div key={friend.person.id} className={styles.tile}>
            <FriendTile friend={friend} />
          </div>
        ))}
      </LongList>
    </section>
  );
}
