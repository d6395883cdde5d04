import { apiClientProvider } from '../../../core/account/api';
import { family, provider } from '../../../core/account/provider';
import type { ApiClient } from '../../../core/network/client';
import { ApiFailure, type Result } from '../../../core/network/failure';
import { family as sealed } from '../../../core/records/family';
import type { OneOf } from '../../../core/records/kinds';
import { later } from '../../../core/state/async';
import type { Ref } from '../../../core/state/ref';
import { PublicProfile, readPublicProfile } from './public-profile';

export class ProfileRepository {
  constructor(private readonly api: ApiClient) {}

  /** Always asks the server: a friend request or a block changes what it answers. */
  fetchPublicProfile = (username: string): Promise<Result<PublicProfile | null>> =>
    this.api.getFresh(
      `/api/user/profile/${encodeURIComponent(username)}`,
      readPublicProfile,
      {},
      { weight: 3 },
    );
}

export const profileRepositoryProvider = provider(
  'profileRepositoryProvider',
  (ref) => new ProfileRepository(ref.watch(apiClientProvider)),
);

export const PublicProfileLookup = sealed('PublicProfileLookup', {
  found: { profile: PublicProfile },
  /** Nobody has the name, or the one who looks may not see the profile. */
  notFound: {},
  failed: { failure: ApiFailure },
});
export type PublicProfileLookup = OneOf<typeof PublicProfileLookup>;

export async function loadPublicProfile(
  ref: Pick<Ref, 'watch'>,
  username: string,
): Promise<PublicProfileLookup> {
  const answer = await ref.watch(profileRepositoryProvider).fetchPublicProfile(username);
  if (answer.is === 'Ok') {
    const profile = answer.value;
    return profile ? PublicProfileLookup.found({ profile }) : PublicProfileLookup.notFound();
  }
  const { failure } = answer;
  return failure.is === 'notFound'
    ? PublicProfileLookup.notFound()
    : PublicProfileLookup.failed({ failure });
}

export const profileProvider = family('profileProvider', later(loadPublicProfile));
