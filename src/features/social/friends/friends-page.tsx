/*
 * Puts the three friend lists behind a gate for learners, with pull to refresh and a floating
 * button that opens the people search in a sheet. The inner component holds the hooks that load
 * and keep the lists fresh, so they run only once the gate renders its children. Pulling and
 * retrying share one refresh.
 */
import { ForLearners } from '../../../core/account/for-learners';
import { useKeptFresh, useRefresh } from '../../../core/data/status/reading-view';
import { FloatingButton } from '../../../core/design/components/floating-button';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { PullToRefresh } from '../../../core/design/components/pull-to-refresh';
import { groupIcon, personAddIcon } from '../../../core/design/icons/catalogue';
import { useOverlays } from '../../../core/design/overlay/overlays';
import { useText } from '../../../core/text/language';
import { FindPeopleSheet } from '../search/find-people-sheet';
import { friendsControllerProvider, incomingRequests, outgoingRequests } from './friend-lists';
import { FriendsList } from './friends-list';

export function FriendsPage() {
  const t = useText();
  return (
    <ForLearners
      icon={groupIcon}
      watermark="友"
      title={t('Friends', 'Teman')}
      invitation={t('Sign in to manage your friends.', 'Masuk dulu untuk mengatur daftar temanmu.')}
    >
      <Friends />
    </ForLearners>
  );
}

function Friends() {
  const t = useText();
  const overlays = useOverlays();
  // As a tuple it can be spread into both hooks with each provider keeping its own type. A list
  // added to FriendsList belongs here too, or a retry would not reach it.
  const lists = [incomingRequests, outgoingRequests, friendsControllerProvider] as const;
  const refresh = useRefresh(...lists);
  useKeptFresh(...lists);
  const label = t('Find people', 'Cari orang');
  // The label serves as the name of the sheet and as the text of the button.
  const findPeople = () => overlays.sheet(label, () => <FindPeopleSheet />);
  return (
    <>
      <PullToRefresh onRefresh={refresh}>
        <PageFrame>
          <PageHeader title={t('Friends', 'Teman')} caption="友だち" icon={groupIcon} />
          <FriendsList onRetry={() => void refresh()} />
        </PageFrame>
      </PullToRefresh>
      <FloatingButton icon={personAddIcon} onTap={() => void findPeople()}>
        {label}
      </FloatingButton>
    </>
  );
}
