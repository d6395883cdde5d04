import type { RouteContext, Routes } from './app';
import { blocked, newLearner, signedIn } from './learners';
import { hashPassword, isPassword } from './passwords';
import { bodyOf, ok, refuse, textOf } from './reply';
import { issueToken } from './tokens';
import type { Learner, World } from './world';

const appAddress = () => `http://localhost:${process.env.PORT ?? 4173}`;
const providers = ['google', 'discord', 'github'];

/** Signing in, the account, and the mails that belong to it. */
export function auth(routes: Routes): void {
  routes.get('/auth/providers', (context) =>
    ok(context, Object.fromEntries(providers.map((name) => [name, true]))),
  );
  for (const provider of providers) {
    routes.get(`/auth/${provider}`, (context) => context.html(providerPage(provider)));
    routes.get(`/auth/${provider}/grant`, (context) => grant(context, provider));
  }
  routes.post('/auth/mobile/exchange', async (context) => {
    const { code } = await bodyOf(context);
    const world = context.get('world');
    const learner = world.redeem('sign-in', textOf(code));
    if (!learner) return refuse(context, 401, 'INVALID_CODE');
    return blocked(context, learner) ?? ok(context, { token: issueToken(world, learner) });
  });
  routes.post('/auth/login', async (context) => {
    const { email, password } = await bodyOf(context);
    const world = context.get('world');
    const learner = world.learnerByEmail(textOf(email));
    const isRight = isPassword(textOf(password), learner?.passwordHash ?? null);
    if (!learner || !isRight) return refuse(context, 401, 'INVALID_CREDENTIALS');
    return ok(context, { token: issueToken(world, learner) });
  });
  routes.post(
    '/auth/refresh',
    signedIn((context, learner) =>
      ok(context, { token: issueToken(context.get('world'), learner) }),
    ),
  );
  routes.get(
    '/auth/me',
    signedIn((context, learner) => ok(context, accountOf(learner))),
  );
  passwords(routes);
  settings(routes);
  routes.get('/mails', (context) => context.html(mailsPage(context.get('world'))));
}

function passwords(routes: Routes): void {
  routes.post('/auth/forgot-password', async (context) => {
    const { email } = await bodyOf(context);
    const world = context.get('world');
    const learner = world.learnerByEmail(textOf(email));
    // The answer is the same for addresses that nobody has.
    if (!learner) return ok(context, { message: 'sent' });
    const link = `${appAddress()}/auth/reset-password?token=${world.issueCode('reset', learner)}`;
    world.state.mails.push({ to: learner.email, subject: 'Reset your password', link });
    return ok(context, { message: 'sent', resetUrl: link });
  });
  routes.post('/auth/reset-password', async (context) => {
    const { token, password } = await bodyOf(context);
    if (textOf(password).length < 8) return refuse(context, 400, 'PASSWORD_TOO_SHORT');
    const learner = context.get('world').redeem('reset', textOf(token));
    if (!learner) return refuse(context, 400, 'INVALID_TOKEN');
    learner.passwordHash = hashPassword(textOf(password));
    learner.tokenNumber++;
    return ok(context);
  });
  routes.get('/auth/email/verify', (context) => {
    const learner = context.get('world').redeem('verify', context.req.query('token') ?? '');
    if (!learner) return refuse(context, 400, 'INVALID_TOKEN');
    learner.emailVerified = true;
    return ok(context);
  });
  routes.post(
    '/auth/email/send-verify',
    signedIn((context, learner) => {
      const world = context.get('world');
      const link = `${appAddress()}/auth/verify-email?token=${world.issueCode('verify', learner)}`;
      world.state.mails.push({ to: learner.email, subject: 'Verify your email', link });
      return ok(context);
    }),
  );
}

function settings(routes: Routes): void {
  routes.patch(
    '/api/user/settings',
    signedIn(async (context, learner) => {
      learner.settings = { ...learner.settings, ...(await bodyOf(context)) };
      return ok(context);
    }),
  );
  routes.post(
    '/api/user/tours/:id/complete',
    signedIn((context, learner) => {
      const completedTours = {
        ...(learner.settings.completedTours as object),
        [context.req.param('id') ?? '']: new Date().toISOString(),
      };
      learner.settings = { ...learner.settings, completedTours };
      return ok(context);
    }),
  );
}

function accountOf(learner: Learner) {
  const { passwordHash, tokenNumber: _, block: _block, parts: _parts, ...account } = learner;
  return { ...account, hasPassword: passwordHash !== null };
}

/** As if somebody had signed in with the provider: the same account each time. */
function grant(context: RouteContext, provider: string): Response {
  const world = context.get('world');
  const email = `learner@${provider}.test`;
  let learner = world.learnerByEmail(email);
  if (!learner) {
    const linkedAccounts = [{ provider, email }];
    learner = newLearner({ email, emailVerified: true, linkedAccounts });
    world.state.learners.push(learner);
  }
  const code = world.issueCode('sign-in', learner);
  world.save();
  return context.redirect(`${appAddress()}/app/auth/callback?code=${code}`);
}

const page = (body: string) =>
  `<!doctype html><meta name="viewport" content="width=device-width"><style>body{font:1.1rem/1.6 sans-serif;margin:2rem}a{display:block;margin:1rem 0}</style>${body}`;

const providerPage = (provider: string) =>
  page(
    `<h1>Sign in with ${provider}</h1><a href="/auth/${provider}/grant">Allow</a><a href="${appAddress()}/app/auth/callback?error=access_denied">Refuse</a>`,
  );

function mailsPage(world: World): string {
  const mails = world.state.mails.map(
    ({ to, subject, link }) => `<li>${to}: <a href="${link}">${subject}</a></li>`,
  );
  return page(`<h1>Mails</h1><ul>${mails.reverse().join('')}</ul>`);
}
