import { randomUUID } from 'node:crypto';

import { UiLocale } from '../../../src/core/models/account';
import { isoText } from '../../../src/core/records/time';
import { both, type Both } from '../../../src/core/text/language';
import {
  GuruApplicationStatus,
  type GuruApplication,
} from '../../../src/features/juku/data/overview';
import { textOf, type Json, type Told } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import type { Learner } from '../../shared/world';
import { allClasses } from './classroom';
import { deskPage } from './desk-page';
import { closeClass, reopenClass } from './leaving';
import { tellDecision } from './news';

interface Application {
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

export function applicationOf(learner: Learner): Told<GuruApplication, 'id'> | null {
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
  return context.html(deskPage(localeOfPage(context), said, open, allClasses(world)));
}

const localeOfPage = (context: RouteContext): UiLocale =>
  UiLocale.fromWire(context.req.param('locale')) ?? 'en';

/** What the learner is told. */
function apply(learner: Learner | undefined, motivation: string): Both {
  if (!learner) {
    return both('No account has this email address.', 'Tidak ada akun dengan alamat email ini.');
  }
  if (isVerified(learner)) return both('You can already teach.', 'Kamu sudah bisa mengajar.');
  if (motivation.length < shortestMotivation) {
    return both('Please write at least 20 characters.', 'Tulis minimal 20 karakter, ya.');
  }
  learner.parts.teaching = { motivation, status: 'pending', decisionNote: null };
  return both('Your application is with an admin.', 'Pengajuanmu sedang ditinjau admin.');
}

function carryOut(context: RouteContext, given: Json): string {
  const world = context.get('world');
  const learner = world.learnerByEmail(textOf(given.email));
  const classroom = allClasses(world).find(({ id }) => id === given.classId);
  switch (given.action) {
    case 'apply': {
      return apply(learner, textOf(given.motivation).trim())[localeOfPage(context)];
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
      const change = given.action === 'archive' ? closeClass : reopenClass;
      change(world, classroom);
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
