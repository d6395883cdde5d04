import { endFriendship, friendsOf } from '../../shared/acquaintances';
import { signedIn } from '../../shared/learners';
import { ok } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import { findPeople, personOf } from './people-search';

/** Whom learners know, and whom they find. */
export function friends(routes: Routes): void {
  routes.get(
    '/api/friends',
    signedIn((context, learner) => {
      const known = friendsOf(context.get('world'), learner);
      return ok(
        context,
        known.map(({ person, friendSince }) => ({ ...personOf(person), friendSince })),
      );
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
      ok(context, findPeople(context.get('world'), learner, context.req.query('q') ?? '')),
    ),
  );
}
