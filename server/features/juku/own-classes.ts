import { ClassMemberRole } from '../../../src/features/juku/data/classroom';
import type { Json } from '../../shared/reply';
import type { Learner, World } from '../../shared/world';
import { allClasses, roleIn } from './classroom';

/** What a learner takes along of their classes: their own part in them, and nothing of the others. */
export const ownClasses = (world: World, learner: Learner): readonly Json[] =>
  allClasses(world).flatMap((classroom) => {
    const { name, description, tasks, announcements } = classroom;
    const role = roleIn(classroom, learner);
    const wasThere = tasks.some(({ work }) => Object.hasOwn(work, learner.id));
    if (!role && !wasThere) return [];
    const isOwn = ({ userId }: { readonly userId: string }) => userId === learner.id;
    return {
      name,
      description,
      role: role && ClassMemberRole.wire[role],
      tasks: tasks.map(({ title, work, comments }) => ({
        title,
        work: work[learner.id],
        comments: comments.filter(isOwn),
      })),
      announcements: announcements.filter(({ authorId }) => authorId === learner.id),
    };
  });
