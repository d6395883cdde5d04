/*
 * Shows the profile named in the route, from loading through to its body or a notice that it can't
 * be opened. The page keeps the reading fresh while it is mounted and leaves the loading states to
 * the reading view. Once there is a value, the profile body takes over.
 */
import { ReadingView, useKeptFresh } from '../../../core/data/status/reading-view';
import { BackLink } from '../../../core/design/components/back-link';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { lockIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { useText } from '../../../core/text/language';
import { ProfileBody } from './profile-body';
import { profileProvider } from './profile-reading';

/** What a learner shows of themselves to others. */
export function PublicProfilePage({
  params: { username },
}: {
  /**
   * Comes from the route, not from the server, so the header can show the name before anything has
   * loaded.
   */
  params: { readonly username: string };
}) {
  const t = useText();
  useKeptFresh(profileProvider(username));
  // One element for two outcomes: the reading view's missing case, and an answer that read as
  // null. Giving them different texts would reveal which names exist.
  const unavailable = <Unavailable username={username} />;
  return (
    <PageFrame>
      <BackLink fallback={to('/')} />
      <PageHeader title={`@${username}`} />
      <ReadingView
        of={profileProvider(username)}
        skeleton={<LoadingStateView label={t('Loading this profile', 'Membuka profil ini')} />}
        missing={unavailable}
      >
        {(profile) => (profile ? <ProfileBody profile={profile} /> : unavailable)}
      </ReadingView>
    </PageFrame>
  );
}

/** Does not tell a hidden profile from one that does not exist. */
function Unavailable({ username }: { username: string }) {
  const t = useText();
  return (
    <EmptyStateView
      size="large"
      icon={lockIcon}
      title={t(`Can't open @${username}`, `@${username} tidak bisa dibuka`)}
      body={t(
        'Either nobody uses this username, or its owner limits the profile to friends or to themselves.',
        'Bisa jadi tidak ada yang memakai username ini, atau pemiliknya hanya menampilkan profil untuk teman atau dirinya sendiri.',
      )}
    />
  );
}
