import { randomUUID } from 'node:crypto';

import { accountDeleted } from '../../src/core/models/account';
import { hashPassword } from './passwords';
import { refuse } from './reply';
import type { RouteContext } from './routes';
import { isOfDeletedAccount, learnerOf } from './tokens';
import type { Learner } from './world';

/** The accounts that are there from the start. `npm start` prints them. */
export const seed = { email: 'dewi@velunkora.test', password: 'belajar-jepang' };
export const teacher = { email: 'rina@velunkora.test', classCode: 'KIKU-482' };

let passwordHash: string | null = null;

/** All with the same password: a learner with a past, a new one, a teacher, and two who may not come in. */
export function seededLearners(): Learner[] {
  passwordHash ??= hashPassword(seed.password, 2); // everybody may know it, and each test signs in
  const onboardedAt = '2026-01-01T00:00:00.000Z';
  const tours = ['welcome', 'help-home', 'flashcard', 'learn', 'play'];
  const completedTours = Object.fromEntries(tours.map((tour) => [tour, onboardedAt]));
  const settings = {
    onboardedAt,
    learningGoal: 'jlpt',
    dailyGoal: 20,
    timezone: 'Asia/Jakarta',
    completedTours,
  };
  const reason = 'Unkind messages';
  return [
    newLearner({
      email: seed.email,
      displayName: 'Dewi',
      username: 'dewi',
      passwordHash,
      createdAt: onboardedAt,
      emailVerified: true,
      settings,
    }),
    newLearner({ email: 'budi@velunkora.test', displayName: 'Budi', passwordHash }),
    newLearner({
      email: teacher.email,
      displayName: 'Rina',
      passwordHash,
      createdAt: onboardedAt,
      emailVerified: true,
      settings,
    }),
    newLearner({
      email: 'banned@velunkora.test',
      passwordHash,
      block: { kind: 'BANNED', expiresAt: null, reason },
    }),
    newLearner({
      email: 'suspended@velunkora.test',
      passwordHash,
      block: { kind: 'SUSPENDED', expiresAt: '2099-01-01T00:00:00.000Z', reason },
    }),
  ];
}

export function newLearner(known: Partial<Learner> & { readonly email: string }): Learner {
  return {
    id: randomUUID(),
    displayName: known.email.split('@')[0] ?? '',
    username: null,
    usernameChangedAt: null,
    passwordHash: null,
    tokenNumber: 1,
    createdAt: new Date().toISOString(),
    emailVerified: false,
    linkedAccounts: [],
    settings: {},
    block: null,
    parts: {},
    ...known,
  };
}

type Answer = Response | Promise<Response>;

/** A route for those who are signed in and not blocked. */
export const signedIn =
  (answer: (context: RouteContext, learner: Learner) => Answer) =>
  (context: RouteContext): Answer => {
    const learner = learnerOf(context);
    if (!learner) {
      return refuse(context, 401, isOfDeletedAccount(context) ? accountDeleted : 'UNAUTHORIZED');
    }
    return blocked(context, learner) ?? answer(context, learner);
  };

export function blocked(context: RouteContext, { block }: Learner): Response | null {
  if (!block) return null;
  const { kind, ...moderation } = block;
  return refuse(context, 403, `ACCOUNT_${kind}`, { moderation });
}
