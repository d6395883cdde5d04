import { randomInt } from 'node:crypto';

import {
  startOfLocalDay,
  startOfNextLocalDay,
  statsZoneOrUtc,
} from '../../src/core/records/day-zone';
import {
  FeedbackCategory,
  type FeedbackMessage,
} from '../../src/features/social/feedback/feedback-thread';
import type { Json, Told } from './reply';
import type { Learner, World } from './world';

interface Message {
  readonly id: number;
  readonly authorKind: 'admin' | 'learner';
  readonly body: string;
  readonly createdAt: string;
  readonly clientMutationId?: string;
}

/** What a learner has written to the people behind the application, and what came of it. */
export interface Thread {
  readonly id: number;
  readonly category: string;
  readonly message: string;
  readonly createdAt: string;
  readonly anonymous?: boolean;
  readonly clientContext?: Json;
  readonly reportReason?: string;
  readonly reportedUserId?: string;
  readonly clientMutationId?: string;
  /** What follows the first message. */
  replies?: Message[];
}

export const longestMessage = 2000;
const perDay = { messages: 3, reports: 5 };

interface Letter {
  readonly id: string;
  readonly message: string;
}

/** Written by people who are not signed in, the newest first. */
export const lettersTo = (world: World): Letter[] => world.shared('letters', () => []);

/** The threads of one learner, the newest first. */
export class Threads {
  readonly all: Thread[];

  constructor(
    world: World,
    private readonly learner: Learner,
  ) {
    this.all = world.part<Thread[]>(learner, 'feedback', () => []);
  }

  find = (id: string): Thread | undefined => this.all.find((thread) => String(thread.id) === id);

  /** A repeated request finds what the first one has begun. */
  begunBy = (clientMutationId: string): Thread | undefined =>
    this.all.find((one) => clientMutationId !== '' && one.clientMutationId === clientMutationId);

  begin(thread: Omit<Thread, 'id' | 'createdAt'>): Thread {
    const begun = { ...thread, ...newStamp() };
    this.all.unshift(begun);
    return begun;
  }

  /** How many more may be sent on the learner's day. Reports are counted by themselves. */
  leftToday(category: FeedbackCategory = 'general'): number {
    const start = startOfLocalDay(Date.now(), this.zone);
    const isReport = category === 'userReport';
    const sent = this.all.filter(
      (one) =>
        (one.category === FeedbackCategory.wire.userReport) === isReport &&
        Date.parse(one.createdAt) >= start,
    );
    return Math.max(0, perDay[isReport ? 'reports' : 'messages'] - sent.length);
  }

  get resetAt(): string {
    return new Date(startOfNextLocalDay(Date.now(), this.zone)).toISOString();
  }

  private get zone() {
    return statsZoneOrUtc(this.learner.settings.timezone);
  }
}

export function messagesOf({ id, message, createdAt, replies = [] }: Thread): readonly Message[] {
  const first: Message = { id, authorKind: 'learner', body: message, createdAt };
  return message === '' ? replies : [first, ...replies];
}

/** As the learner's devices read it. */
export const shownMessage = (message: Message): Told<FeedbackMessage> => {
  const { id, authorKind, body, createdAt } = message;
  return { id, authorKind, body, createdAt };
};

/** Once for each id, however often it arrives. */
export function reply(
  thread: Thread,
  { clientMutationId = '', ...message }: Pick<Message, 'authorKind' | 'body' | 'clientMutationId'>,
): Message {
  const replies = (thread.replies ??= []);
  const known = replies.find((one) => one.clientMutationId === clientMutationId);
  if (known && clientMutationId !== '') return known;
  const written = { ...message, clientMutationId, ...newStamp() };
  replies.push(written);
  return written;
}

const newStamp = () => ({ id: randomInt(2 ** 47), createdAt: new Date().toISOString() });
