/*
 * Loads a public profile by username and sorts the outcome into found, not found or failed. The
 * repository asks the stored reads for it, and the loader translates their result, keeping note of
 * whether the value came from the cache. The provider at the end runs that loader once per
 * username, and the loader invalidates that same provider when the network returns.
 */
import { family, provider } from '../../../core/account/provider';
import { storedReads, type Sourced, type StoredReads } from '../../../core/data/stored-read';
import { ApiFailure, type Result } from '../../../core/network/failure';
import { networkClassProvider } from '../../../core/platform/connectivity';
import { family as sealed } from '../../../core/records/family';
import { flag, type OneOf } from '../../../core/records/kinds';
import { later } from '../../../core/state/async';
import type { Ref } from '../../../core/state/ref';
import { PublicProfile, readPublicProfile } from './public-profile';

export class ProfileRepository {
  constructor(private readonly reads: StoredReads) {}

  /** Never from memory: a friend request or a block changes what the server answers. */
  fetchPublicProfile(username: string): Promise<Result<Sourced<PublicProfile | null>>> {
    // Encoding keeps a name such as "no/body?" within one path segment, as "no%2Fbody%3F".
    const path = `/api/user/profile/${encodeURIComponent(username)}`;
    return this.reads.read({ path, read: readPublicProfile, weight: 3 }, true);
  }
}

export const profileRepositoryProvider = provider(
  'profileRepositoryProvider',
  (ref) => new ProfileRepository(ref.watch(storedReads)),
);

export const PublicProfileLookup = sealed('PublicProfileLookup', {
  /** `isStale`: without a connection, what last loaded. */
  found: { profile: PublicProfile, isStale: flag },
  /** Nobody has the name, or the one who looks may not see the profile. */
  notFound: {},
  failed: { failure: ApiFailure },
});
export type PublicProfileLookup = OneOf<typeof PublicProfileLookup>;

export async function loadPublicProfile(ref: Ref, username: string): Promise<PublicProfileLookup> {
  // Registered before the first await, so a network change during the fetch is noticed too. Going
  // offline is ignored, which leaves the last outcome in place.
  ref.listen(networkClassProvider, (network) => {
    if (network !== 'none') ref.invalidate(profileProvider(username));
  });
  const answer = await ref.watch(profileRepositoryProvider).fetchPublicProfile(username);
  if (answer.is === 'Ok') {
    // A successful answer can still hold null, when the body was no profile; that ends as not
    // found, like the server's own refusal below.
    const { value: profile, origin } = answer.value;
    const isStale = origin === 'cache';
    return profile
      ? PublicProfileLookup.found({ profile, isStale })
      : PublicProfileLookup.notFound();
  }
  const { failure } = answer;
  return failure.is === 'notFound'
    ? PublicProfileLookup.notFound()
    : PublicProfileLookup.failed({ failure });
}

export const profileProvider = family('profileProvider', later(loadPublicProfile));
