import { randomInt } from 'node:crypto';

import { signedIn } from './learners';
import { bodyOf, ok, refuse, textOf } from './reply';
import type { Routes } from './routes';

interface Thread {
  readonly id: number;
  readonly category: string;
  readonly message: string;
  readonly createdAt: string;
  readonly reportReason: string;
  readonly reportedUserId: string;
}

const perDay = 5;
const day = 86_400_000;

/** What learners write to the people behind the application. So far: reports of other learners. */
export function feedback(routes: Routes): void {
  routes.post(
    '/api/feedback',
    signedIn(async (context, learner) => {
      const world = context.get('world');
      const given = await bodyOf(context);
      const reported = world.learnerById(textOf(given.reportedUserId));
      if (given.category !== 'user_report') return refuse(context, 400, 'BAD_REQUEST');
      if (!reported || reported === learner) return refuse(context, 404, 'NOT_FOUND');
      const threads = world.part<Thread[]>(learner, 'feedback', () => []);
      const now = Date.now();
      const recent = threads.filter(({ createdAt }) => Date.parse(createdAt) > now - day);
      if (recent.length >= perDay) {
        const resetAt = new Date(Date.parse(recent[0]?.createdAt ?? '') + day).toISOString();
        return refuse(context, 429, 'QUOTA_EXHAUSTED', { code: 'QUOTA_EXHAUSTED', resetAt });
      }
      const id = randomInt(2 ** 47);
      threads.push({
        id,
        category: 'user_report',
        message: textOf(given.message),
        createdAt: new Date(now).toISOString(),
        reportReason: textOf(given.reportReason),
        reportedUserId: reported.id,
      });
      return ok(context, { id });
    }),
  );
}
