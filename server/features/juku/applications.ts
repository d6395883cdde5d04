import { randomUUID } from 'node:crypto';

import { isoText } from '../../../src/core/records/time';
import { GuruApplicationStatus } from '../../../src/features/juku/data/overview';
import { textOf, type Json } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import type { Learner } from '../../shared/world';
import { allClasses } from './classroom';
import { deskPage } from './desk-page';
import { tellDecision } from './news';

export interface Application {
  readonly motivation: string;
  readonly status: GuruApplicationStatus;
  readonly decisionNote: string | null;
}

const found = ({ parts }: Learner) => (parts.teaching ?? null) as Application | null;

export const isVerified = (learner: Learner): boolean => found(learner)?.status === 'approved';

export function decide(learner: Learner, status: GuruApplicationStatus, note = ''): void {
  const { motivation = '' } = found(learner) ?? {};
  learner.parts.teaching = { motivation, status, decisionNote: note.trim() || null };
}

export function applicationOf(learner: Learner): Json | null {
  const application = found(learner);
  if (!application) return null;
  const { status, decisionNote } = application;
  return { id: learner.id, status: GuruApplicationStatus.wire[status], decisionNote };
}

const path = '/:locale/juku/apply';
const inviteLife = 14 * 86_400_000;
const shortestMotivation = 20;

/** The page on which learners apply to teach. The desk of the admins, who decide, stands below it. */
export function applications(routes: Routes): void {
  routes.get(path, (context) => show(context));
  routes.post(path, async (context) => {
    const given = (await context.req.parseBody()) as Json;
    const said = carryOut(context, given);
    context.get('world').save();
    return show(context, said);
  });
}

function show(context: RouteContext, said = ''): Response | Promise<Response> {
  const world = context.get('world');
  const open = world.state.learners.flatMap(({ email, ...learner }) => {
    const application = found({ email, ...learner });
    return application?.status === 'pending' ? [{ email, motivation: application.motivation }] : [];
  });
  const locale = context.req.param('locale') === 'id' ? 'id' : 'en';
  return context.html(deskPage(locale, said, open, allClasses(world)));
}

function carryOut(context: RouteContext, given: Json): string {
  const world = context.get('world');
  const learner = world.learnerByEmail(textOf(given.email));
  const classroom = allClasses(world).find(({ id }) => id === given.classId);
  switch (given.action) {
    case 'apply': {
      if (!learner) return 'Nobody has this email address.';
      if (isVerified(learner)) return `${learner.displayName} may teach already.`;
      const motivation = textOf(given.motivation).trim();
      if (motivation.length < shortestMotivation) return 'Please write at least 20 characters.';
      learner.parts.teaching = { motivation, status: 'pending', decisionNote: null };
      return 'Your application is with an admin.';
    }
    case 'approve':
    case 'reject': {
      if (!learner) return 'Nobody has this email address.';
      const isApproved = given.action === 'approve';
      decide(learner, isApproved ? 'approved' : 'rejected', textOf(given.note));
      tellDecision(world, learner, isApproved);
      return `${learner.displayName} has been told.`;
    }
    case 'archive':
    case 'reopen': {
      if (!classroom) return 'This class is gone.';
      classroom.status = given.action === 'archive' ? 'archived' : 'active';
      return `${classroom.name} is ${classroom.status}.`;
    }
    case 'invite': {
      if (!classroom) return 'This class is gone.';
      const token = randomUUID();
      classroom.invites.push({ token, endsAt: isoText(Date.now() + inviteLife) });
      return `Open /juku/invite/${token} in the application.`;
    }
    default:
      return 'Nothing was chosen.';
  }
}
