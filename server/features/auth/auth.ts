import type { Account } from '../../../src/core/account/account';
import type { AuthProviderId } from '../../../src/core/account/auth-callback';
import type { SignInProviders, TokenReply } from '../../../src/core/account/auth-repository';
import type { PasswordResetRequestReply } from '../../../src/core/account/credentials-repository';
import { mailsPage, providerPage } from '../../shared/html-pages';
import { blocked, newLearner, signedIn } from '../../shared/learners';
import { hashPassword, isPassword } from '../../shared/passwords';
import { bodyOf, ok, refuse, textOf, type Told } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import { issueToken } from '../../shared/tokens';
import type { Learner } from '../../shared/world';

const appAddress = () => `http://localhost:${process.env.PORT ?? 4173}`;
const callbackAddress = () => `${appAddress()}/app/auth/callback`;
const providers: readonly AuthProviderId[] = ['google', 'discord', 'github'];

/** Signing in, and the mails that belong to it. */
export function auth(routes: Routes): void {
  routes.post('/auth/login', async (context) => {
    const { email, password } = await bodyOf(context);
    const learner = context.get('world').learnerByEmail(textOf(email));
    const isRight = isPassword(textOf(password), learner?.passwordHash ?? null);
    if (!learner || !isRight) return refuse(context, 401, 'INVALID_CREDENTIALS');
    return sendToken(context, learner);
  });
  routes.post('/auth/refresh', signedIn(sendToken));
  routes.get(
    '/auth/me',
    signedIn((context, learner) => ok<AccountReply>(context, accountOf(learner))),
  );
  outsideProviders(routes);
  passwordReset(routes);
  emailVerification(routes);
  routes.get('/mails', (context) =>
    context.html(mailsPage(context.get('world').state.mails.toReversed())),
  );
}

const sendToken = (context: RouteContext, learner: Learner) =>
  ok<TokenReply>(context, { token: issueToken(context.get('world'), learner) });

type AccountReply = Told<Account, 'settings'>;

const accountOf = (learner: Learner): AccountReply => ({
  id: learner.id,
  email: learner.email,
  displayName: learner.displayName,
  username: learner.username,
  usernameChangedAt: learner.usernameChangedAt,
  createdAt: learner.createdAt,
  emailVerified: learner.emailVerified,
  hasPassword: learner.passwordHash !== null,
  linkedAccounts: learner.linkedAccounts,
  settings: learner.settings,
});

/** Their pages stand on this server, and let anybody in. */
function outsideProviders(routes: Routes): void {
  routes.get('/auth/providers', (context) =>
    ok<SignInProviders>(context, Object.fromEntries(providers.map((name) => [name, true]))),
  );
  for (const provider of providers) {
    const grant = `/auth/${provider}/grant`;
    const refusal = `${callbackAddress()}?error=access_denied`;
    routes.get(`/auth/${provider}`, (context) =>
      context.html(providerPage(provider, grant, refusal)),
    );
    routes.get(grant, (context) => {
      const world = context.get('world');
      const code = world.issueCode('sign-in', learnerWith(context, provider), 5);
      world.save();
      return context.redirect(`${callbackAddress()}?code=${code}`);
    });
  }
  routes.post('/auth/mobile/exchange', async (context) => {
    const { code } = await bodyOf(context);
    const learner = context.get('world').redeem('sign-in', textOf(code));
    if (!learner) return refuse(context, 401, 'INVALID_CODE');
    return blocked(context, learner) ?? sendToken(context, learner);
  });
}

/** The same learner each time, as if somebody had an account with that provider. */
function learnerWith(context: RouteContext, provider: AuthProviderId): Learner {
  const world = context.get('world');
  const email = `learner@${provider}.test`;
  const known = world.learnerByEmail(email);
  if (known) return known;
  const linkedAccounts = [{ provider, email }];
  const learner = newLearner({
    email,
    displayName: 'Sari',
    emailVerified: true,
    linkedAccounts,
  });
  world.state.learners.push(learner);
  return learner;
}

type ResetReply = Told<PasswordResetRequestReply, 'message'>;

function passwordReset(routes: Routes): void {
  routes.post('/auth/forgot-password', async (context) => {
    const { email } = await bodyOf(context);
    const learner = context.get('world').learnerByEmail(textOf(email));
    if (!learner) return ok<ResetReply>(context, { message: 'sent' }); // nobody learns who has an account
    const resetUrl = mail(context, learner, 'reset', 'Reset your password', '/auth/reset-password');
    return ok<ResetReply>(context, { message: 'sent', resetUrl });
  });
  routes.post('/auth/reset-password', async (context) => {
    const { token, password } = await bodyOf(context);
    if (textOf(password).length < 8) return refuse(context, 400, 'PASSWORD_TOO_SHORT');
    // The same again is no fault: the first reply may have been lost.
    const changed = context.get('world').redeemed(textOf(token));
    if (changed && isPassword(textOf(password), changed.passwordHash)) return ok(context);
    const learner = context.get('world').redeem('reset', textOf(token));
    if (!learner) return refuse(context, 400, 'INVALID_TOKEN');
    learner.passwordHash = hashPassword(textOf(password));
    learner.tokenNumber++; // whoever was signed in has to use the new password
    context.get('world').hangUp(learner);
    return ok(context);
  });
}

function emailVerification(routes: Routes): void {
  routes.post(
    '/auth/email/send-verify',
    signedIn((context, learner) => {
      mail(context, learner, 'verify', 'Verify your email', '/auth/verify-email');
      return ok(context);
    }),
  );
  routes.get('/auth/email/verify', (context) => {
    const world = context.get('world');
    const learner = world.redeem('verify', context.req.query('token') ?? '');
    if (!learner) return refuse(context, 400, 'INVALID_TOKEN');
    learner.emailVerified = true;
    world.save();
    return ok(context);
  });
}

/** "Sends" a link with a code that is good for an hour, and gives the link. */
function mail(
  context: RouteContext,
  learner: Learner,
  purpose: 'reset' | 'verify',
  subject: string,
  path: string,
): string {
  const world = context.get('world');
  const link = `${appAddress()}${path}?token=${world.issueCode(purpose, learner, 60)}`;
  world.state.mails.push({ to: learner.email, subject, link });
  return link;
}
