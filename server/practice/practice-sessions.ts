import { randomUUID } from 'node:crypto';

import { longestWay } from '../../src/core/data/sync/push-protocol';
import { answerWindow } from '../../src/core/practice/practice-session';
import { readJsonListOf } from '../../src/core/records/json/readers';
import { mapOrEmpty } from '../../src/core/records/json/values';
import type { Time } from '../../src/core/records/time';
import { bodyOf, ok, refuse, textOf, type Told } from '../shared/reply';
import type { RouteContext } from '../shared/routes';
import { learnerOf } from '../shared/tokens';
import { whenDone } from '../shared/when-done';
import type { Learner, PracticeSession, World } from '../shared/world';
import { Study } from '../study/study';

/** What devices show, and a minute for answers that are slow to arrive. */
const lifetime = answerWindow + 60_000;

/** What a learner has done in a session that is over. */
export interface Finished<T> {
  readonly content: T;
  /** Those that were given in time, by the id of the question. */
  readonly answers: ReadonlyMap<string, unknown>;
  /** When the last of them was given. */
  readonly at: Time;
}

/** Practice that the server has prepared and will check. Its id is all that a guest has to show. */
export class PracticeSessions<T> {
  constructor(
    private readonly world: World,
    /** Whose sessions: one feature does not answer for another. */
    private readonly feature: string,
  ) {}

  /** Gives the id. */
  open(content: T, learner?: Learner): string {
    const { sessions } = this.world;
    const now = Date.now();
    for (const [id, session] of Object.entries(sessions)) {
      if (isForgotten(session)) delete sessions[id];
    }
    const id = randomUUID();
    const ownerId = learner?.id ?? null;
    const { feature } = this;
    sessions[id] = { feature, ownerId, content, beganAt: now, endsAt: now + lifetime };
    this.world.save();
    return id;
  }

  /**
   * Null for another learner, and once it is forgotten. A guest may sign in on the way. Whoever asks has an
   * answer, with which the session lives on. One that comes late finds it as well: those before it may
   * still wait on a device that had no connection.
   */
  find(id: unknown, learner?: Learner): T | null {
    const session = this.ownOf(id, learner);
    if (session) takes(session, Date.now());
    return session?.content ?? null;
  }

  /** Ends it with what was answered in time, also when that arrives days later; null where nothing was. */
  finish(
    id: unknown,
    given: unknown,
    learner?: Learner,
    handedInAt = Date.now(),
  ): Finished<T> | null {
    const session = this.ownOf(id, learner);
    if (!session) return null;
    const answers = readJsonListOf(given, mapOrEmpty)
      .map(({ questionId, answer, answeredAt }) => ({
        entry: [textOf(questionId), answer] as const,
        at: timeOf(session, answeredAt, handedInAt),
      }))
      .sort((a, b) => a.at - b.at)
      .filter(({ at }) => takes(session, at));
    const at = answers.at(-1)?.at ?? handedInAt;
    if (!takes(session, at)) return null;
    if (learner) delete this.world.sessions[String(id)];
    return { content: session.content, answers: new Map(answers.map(({ entry }) => entry)), at };
  }

  private ownOf(id: unknown, learner?: Learner): PracticeSession<T> | null {
    const session = this.world.sessions[String(id)];
    if (session?.feature !== this.feature || isForgotten(session)) return null;
    const isTheirs = session.ownerId === null || session.ownerId === learner?.id;
    return isTheirs ? (session as PracticeSession<T>) : null;
  }
}

const isForgotten = ({ endsAt }: PracticeSession): boolean => endsAt + longestWay <= Date.now();

/** Whether an answer of that time counts. With each that does the session lives on. */
function takes(session: PracticeSession, time: Time): boolean {
  if (time >= session.endsAt || time + longestWay <= Date.now()) return false;
  session.endsAt = Math.max(session.endsAt, time + lifetime);
  return true;
}

/** Nobody answers before they were asked, nor after they have handed it in: a clock may be set on the way. */
const timeOf = ({ beganAt }: PracticeSession, answeredAt: unknown, handedInAt: Time): Time =>
  Math.max(Math.min(whenDone(answeredAt), handedInAt), beganAt);

/** Counts what a learner has finished. A repeat gets the first reply again and changes nothing. */
export async function countOnce<R, T>(
  context: RouteContext,
  sessions: PracticeSessions<T>,
  count: (finished: Finished<T>, learner?: Learner) => Told<R>,
): Promise<Response> {
  const { sessionId, clientMutationId, answers, occurredAt } = await bodyOf(context);
  const learner = learnerOf(context);
  const settle = () => {
    const finished = sessions.finish(sessionId, answers, learner, whenDone(occurredAt));
    return finished && count(finished, learner);
  };
  const study = learner && new Study(context.get('world'), learner);
  const reply = study ? study.once(textOf(clientMutationId), settle).answer : settle();
  return reply ? ok<R>(context, reply) : refuseExpired(context);
}

/** For requests about a session that is not there any more. Devices go by the code. */
export const refuseExpired = (context: RouteContext): Response =>
  refuse(context, 404, 'The session has ended', { code: 'SESSION_EXPIRED' });
