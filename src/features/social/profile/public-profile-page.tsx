import { BackLink } from '../../../core/design/components/back-link';
import { ErrorStateView } from '../../../core/design/components/error-state';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { lockIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { show } from '../../../core/state/async';
import { useScope, useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { ProfileBody } from './profile-body';
import { profileProvider, type PublicProfileLookup } from './profile-repository';

/** What a learner shows of themselves to others. */
export function PublicProfilePage({
  params: { username },
}: {
  params: { readonly username: string };
}) {
  const t = useText();
  const lookup = useWatch(profileProvider(username));
  return (
    <PageFrame>
      <BackLink fallback={to('/')} />
      <PageHeader title={`@${username}`} />
      {show(lookup, {
        data: (found) => <Found lookup={found} username={username} />,
        error: () => <Unavailable username={username} />,
        loading: () => <LoadingStateView label={t('Loading this profile', 'Membuka profil ini')} />,
      })}
    </PageFrame>
  );
}

function Found({ lookup, username }: { lookup: PublicProfileLookup; username: string }) {
  const scope = useScope();
  switch (lookup.is) {
    case 'found':
      return <ProfileBody profile={lookup.profile} isStale={lookup.isStale} />;
    case 'notFound':
      return <Unavailable username={username} />;
    case 'failed':
      return (
        <ErrorStateView
          failure={lookup.failure}
          onRetry={() => scope.invalidate(profileProvider(username))}
        />
      );
  }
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
