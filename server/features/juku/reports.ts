import { FeedbackCategory } from '../../../src/features/social/feedback/feedback-thread';
import { Threads } from '../../shared/feedback-threads';
import { bodyOf, ok, refuse, textOf } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import { doOnce } from '../../study/do-once';
import { forStudents } from './access';

const reasons = ['harassment', 'spam', 'inappropriate_content', 'other'];
const longest = 1000;

/** Kept with the learner's own letters to the team, who answers there: nobody in the class learns of it. */
export function reports(routes: Routes): void {
  routes.post(
    '/api/classroom/:classId/report',
    forStudents(async ({ context, world, learner, classroom }) => {
      const given = await bodyOf(context);
      const { targetKind, targetId, reportedUserId, reason, detail } = given;
      const announcement = classroom.announcements.find(({ id }) => id === targetId);
      const isThere =
        targetKind === 'class' ||
        (targetKind === 'announcement' && announcement !== undefined) ||
        // Also who has left the class since.
        (targetKind === 'member' && world.mayBeReported(textOf(reportedUserId)));
      if (!isThere || reportedUserId === learner.id) return refuse(context, 404, 'NOT_FOUND');
      const body = textOf(detail);
      if (!reasons.includes(textOf(reason)) || body.length > longest) {
        return refuse(context, 400, 'BAD_REQUEST');
      }
      doOnce(world, learner, given, () => {
        new Threads(world, learner).begin({
          category: FeedbackCategory.wire.userReport,
          message: [classroom.name, announcement?.body, body].filter(Boolean).join('\n'),
          reportReason: textOf(reason),
          ...(targetKind === 'member' && { reportedUserId: textOf(reportedUserId) }),
        });
        return null;
      });
      return ok(context);
    }),
  );
}
