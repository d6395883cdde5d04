import type { ClassAnnouncement } from '../../../src/features/juku/data/classroom';
import { bodyOf, ok, refuse, textOf, type Told } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import type { World } from '../../shared/world';
import { doOnce } from '../../study/do-once';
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
      const told = sorted.map((one) => shown(world, one));
      return ok<readonly ClassAnnouncement[]>(context, told);
    }),
  );
  routes.post(
    path,
    forStaff(
      whileOpen(async ({ context, world, learner, classroom }) => {
        const given = await bodyOf(context);
        const body = textOf(given.body).trim();
        if (body === '' || body.length > longest) return refuse(context, 400, 'BAD_REQUEST');
        const posted = doOnce(world, learner, given, () => {
          const pinned = given.pinned === true;
          const written = { ...writtenNow(body), authorId: learner.id, pinned };
          classroom.announcements.unshift(written);
          tellAll(world, classroom, body);
          return shown(world, written);
        });
        return ok<ClassAnnouncement>(context, posted);
      }),
    ),
  );
}

const shown = (world: World, announcement: Announcement): Told<ClassAnnouncement> => {
  const { id, authorId, body, pinned, createdAt } = announcement;
  const authorName = world.learnerById(authorId)?.displayName ?? '';
  return { id, authorName, body, pinned, createdAt };
};
