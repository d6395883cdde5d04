import type { Routes } from './app';
import { signedIn } from './learners';
import { bodyOf, ok, refuse, textOf } from './reply';
import type { Learner } from './world';

/** What a learner changes of their own account. */
export function account(routes: Routes): void {
  routes.get(
    '/api/settings/bootstrap',
    signedIn((context, learner) => ok(context, bootstrapOf(learner))),
  );
  routes.patch(
    '/api/user/settings',
    signedIn(async (context, learner) => {
      learner.settings = { ...learner.settings, ...(await bodyOf(context)) };
      return ok(context);
    }),
  );
  routes.patch(
    '/api/user/username',
    signedIn(async (context, learner) => {
      const username = textOf((await bodyOf(context)).username);
      if (!/^\w{3,20}$/.test(username)) return refuse(context, 400, 'USERNAME_INVALID');
      const owner = context.get('world').learnerByUsername(username);
      if (owner && owner !== learner) return refuse(context, 409, 'USERNAME_TAKEN');
      Object.assign(learner, { username, usernameChangedAt: new Date().toISOString() });
      return ok(context);
    }),
  );
  routes.post(
    '/api/user/onboarding',
    signedIn(async (context, learner) => {
      const answers = await bodyOf(context);
      const onboardedAt = new Date().toISOString();
      learner.settings = { ...learner.settings, ...answers, onboardedAt };
      return ok(context);
    }),
  );
  tours(routes);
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

const bootstrapOf = ({ settings, linkedAccounts }: Learner) => ({
  settings,
  linkedAccounts,
  region: { region: 'SEA' },
  notifications: settings,
  blockedCount: 0,
});
