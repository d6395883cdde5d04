import { mapOrEmpty } from '../../../src/core/records/json/values';
import type { AllowanceReply } from '../../../src/features/social/feedback/feedback-allowance';
import {
  FeedbackCategory,
  type FeedbackMessage,
  type FeedbackThread,
} from '../../../src/features/social/feedback/feedback-thread';
import { peopleBlockedBy } from '../../shared/acquaintances';
import {
  lettersTo,
  longestMessage,
  messagesOf,
  reply,
  shownMessage,
  Threads,
  type Thread,
} from '../../shared/feedback-threads';
import { signedIn } from '../../shared/learners';
import {
  bodyOf,
  localeOf,
  ok,
  pageOf,
  refuse,
  textOf,
  type Json,
  type Told,
} from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import { learnerOf } from '../../shared/tokens';
import type { Learner } from '../../shared/world';
import { nameFor } from '../../versus/name-for';
import { answersOfTheTeam } from './feedback-desk';

/** What learners write to the people behind the application, and what those answer. */
export function feedback(routes: Routes): void {
  const threadsOf = (context: RouteContext, learner: Learner) =>
    new Threads(context.get('world'), learner);
  routes.get(
    '/api/feedback/can-submit',
    signedIn((context, learner) =>
      ok<AllowanceReply>(context, { remaining: threadsOf(context, learner).leftToday() }),
    ),
  );
  routes.get(
    '/api/feedback/mine',
    signedIn((context, learner) => {
      const threads = threadsOf(context, learner);
      const shown = pageOf(context, threads.all, 10).map((one) => shownTo(context, learner, one));
      return ok<readonly FeedbackThread[]>(context, shown, { total: threads.all.length });
    }),
  );
  routes.post('/api/feedback', async (context) => {
    const given = await bodyOf(context);
    if (!learnerOf(context)) return takeLetter(context, given);
    return signedIn((_, learner) => begin(context, threadsOf(context, learner), learner, given))(
      context,
    );
  });
  routes.get(
    '/api/feedback/:id/messages',
    signedIn((context, learner) => {
      const thread = threadsOf(context, learner).find(context.req.param('id') ?? '');
      if (!thread) return refuse(context, 404, 'NOT_FOUND');
      return ok<readonly FeedbackMessage[]>(context, messagesOf(thread).map(shownMessage));
    }),
  );
  routes.post(
    '/api/feedback/:id/messages',
    signedIn(async (context, learner) => {
      const thread = threadsOf(context, learner).find(context.req.param('id') ?? '');
      const given = await bodyOf(context);
      const body = textOf(given.body).trim();
      if (!thread) return refuse(context, 404, 'NOT_FOUND');
      if (!isMessage(body)) return refuse(context, 400, 'BAD_REQUEST');
      const clientMutationId = textOf(given.clientMutationId);
      const written = reply(thread, { authorKind: 'learner', body, clientMutationId });
      return ok<FeedbackMessage>(context, shownMessage(written));
    }),
  );
  answersOfTheTeam(routes);
}

/** From somebody who cannot sign in. They are answered by mail. */
function takeLetter(context: RouteContext, given: Json): Response {
  const message = textOf(given.message).trim();
  if (!isMessage(message)) return refuse(context, 400, 'BAD_REQUEST');
  const letters = lettersTo(context.get('world'));
  const id = textOf(given.clientMutationId);
  if (id === '' || !letters.some((one) => one.id === id)) letters.unshift({ id, message });
  return ok(context);
}

function begin(context: RouteContext, threads: Threads, learner: Learner, given: Json) {
  const clientMutationId = textOf(given.clientMutationId);
  const known = threads.begunBy(clientMutationId);
  if (known) return ok<FeedbackThread>(context, shownTo(context, learner, known));
  const category = FeedbackCategory.fromWire(given.category);
  const message = textOf(given.message).trim();
  const isReport = category === 'userReport';
  if (!category || !isMessage(message, isReport)) return refuse(context, 400, 'BAD_REQUEST');
  const reportedUserId = textOf(given.reportedUserId);
  const isThere = context.get('world').mayBeReported(reportedUserId);
  if (isReport && (!isThere || reportedUserId === learner.id)) {
    return refuse(context, 404, 'NOT_FOUND');
  }
  if (threads.leftToday(category) === 0) {
    const { resetAt } = threads;
    return refuse(context, 429, 'QUOTA_EXHAUSTED', { resetAt });
  }
  const about = isReport && { reportReason: textOf(given.reportReason), reportedUserId };
  const thread = threads.begin({
    category: FeedbackCategory.wire[category],
    message,
    clientMutationId,
    anonymous: given.anonymous === true,
    clientContext: mapOrEmpty(given.clientContext),
    ...about,
  });
  return ok<FeedbackThread>(context, shownTo(context, learner, thread));
}

/** As the learner's devices read it. */
function shownTo(context: RouteContext, learner: Learner, thread: Thread): Told<FeedbackThread> {
  const { id, category, message, createdAt, anonymous, reportReason, reportedUserId } = thread;
  const reportedUserName = reportedUserId && nameOfReported(context, learner, reportedUserId);
  const isAnswered = thread.replies?.at(-1)?.authorKind === 'admin';
  const about = { reportReason, reportedUserName };
  return { id, category, message, createdAt, anonymous, isAnswered, ...about };
}

/** Here learners also read whom they have shut out themselves, as in the list of those. */
function nameOfReported(context: RouteContext, learner: Learner, id: string): string {
  const world = context.get('world');
  const known = peopleBlockedBy(world, learner).find(({ userId }) => userId === id);
  if (known && !known.isNameless) return known.person.displayName;
  const name = world.learnerById(id)?.displayName ?? '';
  return nameFor(world, learner, localeOf(context), { id, name });
}

const isMessage = (text: string, mayBeEmpty = false) =>
  text.length <= longestMessage && (mayBeEmpty || text !== '');
