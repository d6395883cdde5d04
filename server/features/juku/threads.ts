import type {
  AssignmentComment,
  AssignmentThread,
} from '../../../src/features/juku/data/assignment';
import { bodyOf, ok, refuse, textOf, type Told } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import type { World } from '../../shared/world';
import { doOnce } from '../../study/do-once';
import { forMembers, whileOpen } from './access';
import { isSeenIn, writtenNow, type Comment } from './classroom';
import { tellOfComment } from './news';
import { shownTo, withTask } from './tasks';

const longestComment = 1000;

/** A task with what its class says about it. */
export function threads(routes: Routes): void {
  const path = '/api/classroom/:classId/assignments/:taskId';
  routes.get(
    path,
    forMembers(
      withTask(async (visit, task) => {
        const { world, learner, classroom } = visit;
        const comments = task.comments
          .filter(({ userId }) => isSeenIn(world, classroom, learner, userId))
          .map((one) => commentOf(world, one));
        const assignment = await shownTo(visit, task);
        return ok<AssignmentThread>(visit.context, { assignment, comments });
      }),
    ),
  );
  routes.post(
    `${path}/comments`,
    forMembers(
      whileOpen(
        withTask(async ({ context, world, learner, classroom }, task) => {
          const given = await bodyOf(context);
          const body = textOf(given.body).trim();
          if (body === '' || body.length > longestComment) {
            return refuse(context, 400, 'BAD_REQUEST');
          }
          const posted = doOnce(world, learner, given, () => {
            const comment = { ...writtenNow(body), userId: learner.id };
            task.comments.push(comment);
            tellOfComment(world, classroom, task, learner, body);
            return commentOf(world, comment);
          });
          return ok<AssignmentComment>(context, posted);
        }),
      ),
    ),
  );
}

/** What people have written stays when they are gone. */
const commentOf = (
  world: World,
  { id, userId, body, createdAt }: Comment,
): Told<AssignmentComment> => ({
  id,
  displayName: world.learnerById(userId)?.displayName ?? '',
  body,
  createdAt,
});
