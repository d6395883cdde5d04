import { bodyOf, ok, refuse, textOf } from '../reply';
import type { Routes } from '../routes';
import { forStudents } from './access';
import { writtenNow } from './classroom';
import { once } from './once';

const reasons = ['harassment', 'spam', 'inappropriate_content', 'other'];
const longest = 1000;

/** Read by the people behind the application; nobody in the class learns of it. */
export function reports(routes: Routes): void {
  routes.post(
    '/api/classroom/:classId/report',
    forStudents(async ({ context, learner, classroom }) => {
      const given = await bodyOf(context);
      const { targetKind, targetId, reportedUserId, reason, detail } = given;
      const isThere =
        targetKind === 'class' ||
        (targetKind === 'announcement' &&
          classroom.announcements.some(({ id }) => id === targetId)) ||
        (targetKind === 'member' &&
          classroom.members.some(({ userId }) => userId === reportedUserId));
      if (!isThere || reportedUserId === learner.id) return refuse(context, 404, 'NOT_FOUND');
      const body = textOf(detail);
      if (!reasons.includes(textOf(reason)) || body.length > longest) {
        return refuse(context, 400, 'BAD_REQUEST');
      }
      await once(context.get('world'), learner, given, () => {
        const report = {
          ...writtenNow(body),
          authorId: learner.id,
          targetKind,
          targetId: textOf(targetId) || textOf(reportedUserId) || null,
          reason,
        };
        classroom.reports.push(report);
        return report;
      });
      return ok(context);
    }),
  );
}
