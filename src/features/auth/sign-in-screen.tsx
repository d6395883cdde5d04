import { useEffect, useState } from 'react';

import { passwordSignInProvider } from '../../core/account/auth-forms';
import { signInFormMessage, signInProblemMessage } from '../../core/account/auth-messages';
import { signInLauncherProvider } from '../../core/account/provider-sign-in';
import { sessionProvider } from '../../core/account/session';
import { SignInProviderButtons } from '../../core/account/sign-in-provider-buttons';
import { storeCode } from '../../core/data/database/provider';
import { Button } from '../../core/design/components/button';
import { loginIcon } from '../../core/design/icons/catalogue';
import { to } from '../../core/places';
import { useRouter } from '../../core/router/context';
import { useNotifier, useWatch } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { BannedNotice, SuspendedNotice } from './account-notice';
import { AuthPage } from './auth-page';
import {
  AuthDivider,
  AuthField,
  AuthForm,
  AuthMessage,
  BackToHomeButton,
  EmailField,
} from './auth-pieces';

import styles from './auth-page.module.css';

export function SignInScreen() {
  const t = useText();
  const block = useWatch(sessionProvider, (session) =>
    session.is === 'blocked' ? session.block : null,
  );
  const problem = useWatch(signInLauncherProvider, (launcher) => launcher.problem);
  const fetchStoreCode = useWatch(storeCode);
  useEffect(fetchStoreCode, [fetchStoreCode]); // while they type: all that follows waits for it
  if (block?.kind === 'banned') return <BannedNotice block={block} />;
  if (block) return <SuspendedNotice block={block} />;
  return (
    <AuthPage
      icon={loginIcon}
      title={t('Sign in', 'Masuk')}
      subtitle={t('Sign in to your Velunkora account', 'Masuk ke akun Velunkora-mu')}
    >
      {problem && <AuthMessage kind="error">{t(signInProblemMessage(problem))}</AuthMessage>}
      <SignInProviderButtons />
      <p className={styles.newcomers}>
        {t(
          'New here? Create an account with a button above.',
          'Belum punya akun? Buat lewat tombol di atas.',
        )}
      </p>
      <AuthDivider />
      <PasswordForm />
      <OtherWays />
    </AuthPage>
  );
}

function PasswordForm() {
  const t = useText();
  const [form, controller] = useNotifier(passwordSignInProvider);
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  return (
    <AuthForm
      state={form}
      message={signInFormMessage(form)}
      look="tonal"
      buttonLabel={t('Sign in', 'Masuk')}
      onSubmit={() => void controller.submit(email, password)}
    >
      <EmailField action="next" value={email} onChange={setEmail} readOnly={form.isSubmitting} />
      <AuthField
        label={t('Password', 'Kata sandi')}
        type="password"
        name="password"
        autoComplete="current-password"
        value={password}
        onChange={setPassword}
        readOnly={form.isSubmitting}
      />
    </AuthForm>
  );
}

function OtherWays() {
  const t = useText();
  const router = useRouter();
  return (
    <div className={styles.ways}>
      <Button look="plain" onTap={() => void router.push(to('/auth/forgot-password'))}>
        {t('Forgot password?', 'Lupa kata sandi?')}
      </Button>
      <BackToHomeButton />
    </div>
  );
}
