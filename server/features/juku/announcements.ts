import { once } from '../../shared/once';
import { bodyOf, ok, refuse, textOf } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import type { World } from '../../shared/world';
import { forMembers, forStaff, whileOpen } from './access';
import { writtenNow, type Announcement } from './classroom';
import { tellAll } from './news';

const longest = 4000;

export function announcements(routes: Routes): void {
  const path = '/api/classroom/:classId/announcements';
  routes.get(
    path,
    forMembers(({ context, world, classroom }) => {
      const sorted = classroom.announcements.toSorted(
        (a, b) => Number(b.pinned) - Number(a.pinned),
      );
      return ok(
        context,
        sorted.map((one) => shown(world, one)),
      );
    }),
  );
  routes.post(
    path,
    forStaff(
      whileOpen(async ({ context, world, learner, classroom }) => {
        const given = await bodyOf(context);
        const body = textOf(given.body).trim();
        if (body === '' || body.length > longest) return refuse(context, 400, 'BAD_REQUEST');
        const posted = once(world, learner, given, () => {
          const pinned = given.pinned === true;
          const written = { ...writtenNow(body), authorId: learner.id, pinned };
          classroom.announcements.unshift(written);
          tellAll(world, classroom, body);
          return shown(world, written);
        });
        return ok(context, posted);
      }),
    ),
  );
}

const shown = (world: World, { authorId, ...announcement }: Announcement) => ({
  ...announcement,
  authorName: world.learnerById(authorId)?.displayName ?? '',
});
