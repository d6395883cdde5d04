import { endAllRequests } from '../../shared/acquaintances';
import { signedIn } from '../../shared/learners';
import { newestOf } from '../../shared/newest-choices';
import { removeAbout } from '../../shared/notices';
import { bodyOf, ok, refuse, textOf, type Json } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import type { Learner } from '../../shared/world';
import { Study } from '../../study/study';
import { careerOf } from '../../versus/career';
import { quitChallenges } from '../../versus/challenges';
import { forgetName } from '../../versus/forget-name';
import { newsFor, shownNotice } from '../inbox/inbox';
import { quitClasses } from '../juku/leaving';
import { ownClasses } from '../juku/own-classes';
import { matchFor } from '../play/play';
import { blockedBy } from '../social/blocks';

/** What a learner changes of their own account. */
export function account(routes: Routes): void {
  routes.patch(
    '/api/user/username',
    signedIn(async (context, learner) => {
      const username = textOf((await bodyOf(context)).username).toLowerCase();
      if (!/^[a-z0-9_]{3,20}$/.test(username)) return refuse(context, 400, 'USERNAME_INVALID');
      if (reservedNames.has(username)) {
        return refuse(context, 400, 'USERNAME_REFUSED', { code: 'USERNAME_BLACKLISTED' });
      }
      const owner = context.get('world').learnerByUsername(username);
      if (owner === learner) return ok(context); // asked again, as the answer was lost
      if (owner) return refuse(context, 409, 'USERNAME_TAKEN');
      const resetAt = lockOf(learner);
      if (resetAt) return refuse(context, 429, 'USERNAME_LOCKED', { code: 'COOLDOWN', resetAt });
      Object.assign(learner, { username, usernameChangedAt: new Date().toISOString() });
      return ok(context);
    }),
  );
  routes.post(
    '/api/user/onboarding',
    signedIn(async (context, learner) => {
      // The level is told here again when the learner changes it.
      const told = newestOf(context.get('world'), learner, await bodyOf(context));
      const { level, goal: learningGoal, timezone } = told;
      const answers = Object.entries({ level, learningGoal, timezone }).filter(
        ([, one]) => one !== undefined,
      );
      const onboardedAt = new Date().toISOString();
      learner.settings = { onboardedAt, ...learner.settings, ...Object.fromEntries(answers) };
      return ok(context);
    }),
  );
  tours(routes);
  ownData(routes);
}

const reservedNames = new Set(['admin', 'moderator', 'velunkora']);

/** Until when the last change of the username forbids another one. */
function lockOf({ usernameChangedAt }: Learner): string | null {
  const end = usernameChangedAt === null ? 0 : Date.parse(usernameChangedAt) + 30 * 86_400_000;
  return end > Date.now() ? new Date(end).toISOString() : null;
}

function tours(routes: Routes): void {
  const completedTours = ({ settings }: Learner) => ({ ...(settings.completedTours as object) });
  routes.post(
    '/api/user/tours/:id/complete',
    signedIn((context, learner) => {
      const completed = { [context.req.param('id') ?? '']: new Date().toISOString() };
      const tours = { ...completedTours(learner), ...completed };
      learner.settings = { ...learner.settings, completedTours: tours };
      return ok(context);
    }),
  );
  routes.delete(
    '/api/user/tours/:id',
    signedIn((context, learner) => {
      const tours: { [id: string]: unknown } = completedTours(learner);
      delete tours[context.req.param('id') ?? ''];
      learner.settings = { ...learner.settings, completedTours: tours };
      return ok(context);
    }),
  );
}

/** What the server knows of a learner is theirs: to take along, to begin anew, or to be gone. */
function ownData(routes: Routes): void {
  routes.get(
    '/api/user/export',
    signedIn((context, learner) => {
      const { passwordHash: _, tokenNumber: _number, parts, ...account } = learner;
      const exportedAt = new Date().toISOString();
      return ok<Json>(context, { exportedAt, account, ...parts, ...amongOthers(context, learner) });
    }),
  );
  routes.delete(
    '/api/user/progress',
    signedIn((context, learner) => {
      const world = context.get('world');
      new Study(world, learner).forget();
      for (const name of Object.keys(learner.parts)) {
        if (!partsThatStay.has(name)) delete learner.parts[name];
      }
      const { level: _, learningGoal: _goal, onboardedAt: _at, ...settings } = learner.settings;
      learner.settings = { ...settings, completedTours: {} };
      world.endSessionsOf(learner);
      return ok(context);
    }),
  );
  routes.delete(
    '/api/user/account',
    signedIn((context, learner) => {
      const world = context.get('world');
      quitClasses(world, learner);
      quitChallenges(world, learner.id);
      endAllRequests(world, learner);
      forgetName(world, learner);
      removeAbout(world, learner);
      world.remove(learner);
      return ok(context);
    }),
  );
}

/** As the learner finds it in the application: what is kept would tell who has shut them out. */
function amongOthers(context: RouteContext, learner: Learner): Json {
  const world = context.get('world');
  const career = careerOf(world, learner);
  return {
    classes: ownClasses(world, learner),
    blocks: blockedBy(context, learner),
    inbox: newsFor(world, learner).map(shownNotice),
    versus: { ...career, matches: career.matches.map((match) => matchFor(context, match)) },
  };
}

/** `study` has forgotten by itself, and remembers that for the other devices. The rest is not learning. */
const partsThatStay = new Set([
  'study',
  'friends',
  'friendRequests',
  'blocks',
  'versus',
  'classes',
  'teaching',
  'inbox',
  'feedback',
]);
