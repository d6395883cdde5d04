import { randomUUID } from 'node:crypto';

import { blocksOf } from './acquaintances';
import { signedIn } from './learners';
import { bodyOf, ok, refuse, textOf } from './reply';
import type { Routes } from './routes';

/** Whom learners know, and whom they have shut out. */
export function friends(routes: Routes): void {
  routes.get(
    '/api/users/blocks',
    signedIn((context, learner) => {
      const world = context.get('world');
      const blocked = blocksOf(world, learner).flatMap((block) => {
        const person = world.learnerById(block.userId);
        if (!person) return [];
        const { displayName, username } = person;
        return [{ ...block, displayName, username }];
      });
      return ok(context, blocked);
    }),
  );
  routes.post(
    '/api/users/blocks',
    signedIn(async (context, learner) => {
      const world = context.get('world');
      const person = world.learnerById(textOf((await bodyOf(context)).userId));
      if (!person || person === learner) return refuse(context, 404, 'NOT_FOUND');
      const blocks = blocksOf(world, learner);
      if (!blocks.some(({ userId }) => userId === person.id)) {
        blocks.push({ id: randomUUID(), userId: person.id, createdAt: new Date().toISOString() });
      }
      return ok(context);
    }),
  );
  routes.delete(
    '/api/users/blocks/:userId',
    signedIn((context, learner) => {
      const blocks = blocksOf(context.get('world'), learner);
      const place = blocks.findIndex(({ userId }) => userId === context.req.param('userId'));
      if (place >= 0) blocks.splice(place, 1);
      return ok(context);
    }),
  );
}
