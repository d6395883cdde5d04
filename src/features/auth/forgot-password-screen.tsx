import { useState } from 'react';

import { passwordResetRequestFormProvider } from '../../core/account/auth-forms';
import { devResetNotice, resetRequestMessage } from '../../core/account/auth-messages';
import { Button } from '../../core/design/components/button';
import { draftsIcon, lockResetIcon } from '../../core/design/icons/catalogue';
import { useNotifier } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { AuthPage } from './auth-page';
import { AuthField, AuthForm, AuthMessage, BackToSignInButton } from './auth-pieces';

export function ForgotPasswordScreen() {
  const t = useText();
  const [form, controller] = useNotifier(passwordResetRequestFormProvider);
  const [email, setEmail] = useState('');
  const message = resetRequestMessage(form);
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
      <AuthForm onSubmit={() => void controller.submit(email)}>
        <AuthField
          label={t('Email', 'Alamat email')}
          placeholder={t('name@example.com', 'nama@contoh.com')}
          type="email"
          name="email"
          autoComplete="username"
          value={email}
          onChange={setEmail}
          readOnly={form.isSubmitting}
        />
        {message && (
          <AuthMessage key={form.tries} kind="error">
            {t(message)}
          </AuthMessage>
        )}
        <Button type="submit" wide busy={form.isSubmitting}>
          {t('Send reset link', 'Kirim tautan pemulihan')}
        </Button>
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
