import { useEffect, useState } from 'react';

import type { Session } from '../../core/account/account';
import { signInLauncherProvider } from '../../core/account/provider-sign-in';
import { sessionProvider } from '../../core/account/session';
import { SignInProviderButtons } from '../../core/account/sign-in-provider-buttons';
import { SkeletonList } from '../../core/design/components/skeleton';
import { reportIcon } from '../../core/design/icons/catalogue';
import { to } from '../../core/places';
import { useRouter } from '../../core/router/context';
import type { At } from '../../core/router/places';
import { useListen, useScope, useWatch } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { AuthPage } from './auth-page';
import { BackToHomeButton } from './auth-pieces';

/** Shown while a sign-in comes back from the browser. It leaves as soon as the outcome is known. */
export function SignInCallbackScreen() {
  const t = useText();
  const router = useRouter();
  const isActive = useWatch(sessionProvider, (session) => session.is === 'active');
  const problem = useWatch(signInLauncherProvider, (launcher) => launcher.problem);
  const isOver = useLaunchOver();
  useEffect(() => {
    if (isActive) router.go(to('/'));
    else if (problem) router.go(to('/auth/error'));
    // The account is blocked, or the page was opened again and there is no link any more.
    else if (isOver) router.go(to('/auth/login'));
  }, [isActive, problem, isOver, router]);
  return (
    <AuthPage
      title={t('Signing you in...', 'Sedang masuk...')}
      subtitle={t("You'll be redirected shortly.", 'Kamu akan segera dialihkan')}
    >
      <SkeletonList rows={3} />
    </AuthPage>
  );
}

function useLaunchOver(): boolean {
  const launcher = useScope().control(signInLauncherProvider);
  const [isOver, setOver] = useState(false);
  useEffect(() => {
    void launcher.launched.then(() => setOver(true));
  }, [launcher]);
  return isOver;
}

export function SignInErrorScreen({ query }: At) {
  const t = useText();
  const scope = useScope();
  useWayOn();
  const isBanned = query.get('reason') === 'account_banned';
  const subtitle = isBanned
    ? t(
        "This account is banned and can't be used to sign in or sign up again. Contact support if you think this is a mistake.",
        'Akun ini diblokir dan tidak bisa dipakai untuk masuk atau mendaftar lagi. Hubungi support kalau menurutmu ini keliru.',
      )
    : t(
        "You aren't signed in to your account. Try again, or use another way to sign in.",
        'Kamu belum masuk ke akunmu. Coba lagi, atau pakai cara masuk lain.',
      );
  return (
    <AuthPage
      icon={reportIcon}
      tone="danger"
      title={t('Sign-in failed', 'Gagal masuk')}
      subtitle={subtitle}
    >
      {!isBanned && (
        <SignInProviderButtons
          onAsked={() => scope.control(signInLauncherProvider).resetSignIn()}
        />
      )}
      <BackToHomeButton />
    </AuthPage>
  );
}

/** The next try went well, or told that the account is blocked: that is said on the sign-in page. */
function useWayOn(): void {
  const router = useRouter();
  useListen(
    sessionProvider,
    (is: Session['is']) => {
      if (!router.location.startsWith(to('/auth/error'))) return; // there was a page to return to
      if (is === 'active') router.go(to('/'));
      if (is === 'blocked') router.go(to('/auth/login'));
    },
    (session) => session.is,
  );
}
