import { randomUUID } from 'node:crypto';

import type { BlockedPerson } from '../../../src/features/social/blocked/blocked-person';
import { areApart, blocksOf, endFriendship, peopleBlockedBy } from '../../shared/acquaintances';
import { signedIn } from '../../shared/learners';
import { isOvertaken } from '../../shared/newest-choices';
import { bodyOf, localeOf, ok, refuse, textOf, type Told } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import type { Learner } from '../../shared/world';
import { anotherPlayer } from '../../versus/name-for';
import { endClassRequests } from '../juku/leaving';

/** Whom learners have shut out. */
export function blocks(routes: Routes): void {
  routes.get(
    '/api/users/blocks',
    signedIn((context, learner) =>
      ok<readonly BlockedPerson[]>(context, blockedBy(context, learner)),
    ),
  );
  routes.post(
    '/api/users/blocks',
    signedIn(async (context, learner) => {
      const [world, body] = [context.get('world'), await bodyOf(context)];
      const userId = textOf(body.userId);
      if (world.isDeleted(userId)) return ok(context); // they meet nobody any more
      const person = world.learnerById(userId);
      if (!person || person === learner) return refuse(context, 404, 'NOT_FOUND');
      if (isOvertaken(world, learner, body, 'userId')) return ok(context);
      const blocked = blocksOf(world, learner);
      if (!blocked.some((one) => one.userId === userId)) {
        blocked.push({
          id: randomUUID(),
          userId,
          createdAt: new Date().toISOString(),
          isNameless: areApart(world, learner, person),
        });
      }
      endFriendship(world, learner, person);
      endClassRequests(world, learner, person);
      return ok(context);
    }),
  );
  routes.delete(
    '/api/users/blocks/:userId',
    signedIn(async (context, learner) => {
      const world = context.get('world');
      if (isOvertaken(world, learner, await bodyOf(context), 'userId')) return ok(context);
      const blocked = blocksOf(world, learner);
      const place = blocked.findIndex(({ userId }) => userId === context.req.param('userId'));
      if (place >= 0) blocked.splice(place, 1);
      return ok(context);
    }),
  );
}

/** Without the names of those who had shut out the learner before. */
export const blockedBy = (context: RouteContext, learner: Learner) =>
  peopleBlockedBy(context.get('world'), learner).map(
    ({ person, isNameless, ...block }): Told<BlockedPerson> => {
      const { displayName, username } = isNameless
        ? { displayName: anotherPlayer[localeOf(context)], username: null }
        : person;
      return { ...block, displayName, username };
    },
  );
