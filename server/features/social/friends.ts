import type { Friend, Person } from '../../../src/features/social/person';
import { endFriendship, friendsOf } from '../../shared/acquaintances';
import { signedIn } from '../../shared/learners';
import { ok, type Told } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import { findPeople, personOf, type Hit } from './people-search';

type FriendReply = Told<Friend, keyof Person>;

/** Whom learners know, and whom they find. */
export function friends(routes: Routes): void {
  routes.get(
    '/api/friends',
    signedIn((context, learner) => {
      const known = friendsOf(context.get('world'), learner);
      const shown = known.map(({ person, friendSince }): FriendReply => ({
        ...personOf(person),
        friendSince,
      }));
      return ok<readonly FriendReply[]>(context, shown);
    }),
  );
  routes.delete(
    '/api/friends/:userId',
    signedIn((context, learner) => {
      const world = context.get('world');
      const friend = world.learnerById(context.req.param('userId') ?? '');
      if (friend) endFriendship(world, learner, friend);
      return ok(context);
    }),
  );
  routes.get(
    '/api/friends/search',
    signedIn((context, learner) =>
      ok<readonly Hit[]>(
        context,
        findPeople(context.get('world'), learner, context.req.query('q') ?? ''),
      ),
    ),
  );
}
