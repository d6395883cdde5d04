import { useState } from 'react';

import { passwordResetRequestFormProvider } from '../../core/account/auth-forms';
import { devResetNotice, resetRequestMessage } from '../../core/account/auth-messages';
import { sessionProvider } from '../../core/account/session';
import { draftsIcon, lockResetIcon } from '../../core/design/icons/catalogue';
import { useNotifier, useWatch } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { AuthPage } from './auth-page';
import { AuthForm, AuthMessage, BackToSignInButton, EmailField } from './auth-pieces';

export function ForgotPasswordScreen() {
  const t = useText();
  const [form, controller] = useNotifier(passwordResetRequestFormProvider);
  const known = useWatch(sessionProvider, (session) =>
    session.is === 'active' ? session.account.email : '',
  );
  const [email, setEmail] = useState(known);
  if (form.isDone) return <CheckYourEmail notice={form.notice} />;
  return (
    <AuthPage
      icon={lockResetIcon}
      title={t('Forgot password', 'Lupa kata sandi')}
      subtitle={t(
        "Enter your email and we'll send you a reset link.",
        'Masukkan alamat emailmu untuk menerima tautan pemulihan.',
      )}
    >
      <AuthForm
        state={form}
        message={resetRequestMessage(form)}
        buttonLabel={t('Send reset link', 'Kirim tautan pemulihan')}
        onSubmit={() => void controller.submit(email)}
      >
        <EmailField value={email} onChange={setEmail} readOnly={form.isSubmitting} />
      </AuthForm>
      <BackToSignInButton />
    </AuthPage>
  );
}

function CheckYourEmail({ notice }: { notice: string | null }) {
  const t = useText();
  return (
    <AuthPage
      icon={draftsIcon}
      title={t('Check your email', 'Periksa emailmu')}
      subtitle={t(
        "If an account with that email exists, we've sent a password reset link. Check your inbox (and spam folder).",
        'Kalau ada akun dengan email itu, tautan pemulihan sudah kami kirim. Periksa kotak masuk dan folder spam.',
      )}
    >
      {notice && <AuthMessage kind="info">{t(devResetNotice(notice))}</AuthMessage>}
      <BackToSignInButton />
    </AuthPage>
  );
}
