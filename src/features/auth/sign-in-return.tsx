import { useEffect } from 'react';

import { signInLauncherProvider } from '../../core/account/provider-sign-in';
import { sessionProvider } from '../../core/account/session';
import { SkeletonList } from '../../core/design/components/skeleton';
import { reportIcon } from '../../core/design/icons/catalogue';
import { to } from '../../core/places';
import { useRouter } from '../../core/router/context';
import type { At } from '../../core/router/places';
import { useScope, useWatch } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { AuthPage } from './auth-page';
import { BackToHomeButton } from './auth-pieces';
import { SignInProviderButtons } from './sign-in-provider-buttons';

/** Shown while a sign-in comes back from the browser. It leaves as soon as the outcome is known. */
export function SignInCallbackScreen() {
  const t = useText();
  const router = useRouter();
  const isActive = useWatch(sessionProvider, (session) => session.is === 'active');
  const problem = useWatch(signInLauncherProvider, (launcher) => launcher.problem);
  useEffect(() => {
    if (isActive) router.go(to('/'));
    else if (problem) router.go(to('/auth/error'));
  }, [isActive, problem, router]);
  return (
    <AuthPage
      title={t('Signing you in...', 'Sedang masuk...')}
      subtitle={t("You'll be redirected shortly.", 'Kamu akan segera dialihkan')}
    >
      <SkeletonList rows={3} />
    </AuthPage>
  );
}

export function SignInErrorScreen({ query }: At) {
  const t = useText();
  const scope = useScope();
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
