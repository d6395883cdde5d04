import { family } from '../../../core/account/provider';
import { reading } from '../../../core/data/reading';
import { readPublicProfile } from './public-profile';

/** By username. A friend request or a block changes what the server answers. */
export const profileProvider = family(
  'profileProvider',
  reading((_, username: string) => ({
    path: `/api/user/profile/${encodeURIComponent(username)}`,
    read: readPublicProfile,
    weight: 3,
    isFresh: true,
  })),
);
