import { useState } from 'react';

import { passwordResetFormProvider } from '../../core/account/auth-forms';
import { resetFormMessage } from '../../core/account/auth-messages';
import { Button } from '../../core/design/components/button';
import { checkCircleIcon, linkOffIcon, passwordIcon } from '../../core/design/icons/catalogue';
import { to } from '../../core/places';
import { useRouter } from '../../core/router/context';
import type { At } from '../../core/router/places';
import { useNotifier } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { AuthPage } from './auth-page';
import { AuthField, AuthForm, BackToSignInButton } from './auth-pieces';

/** Opened from the link in the mail, which carries the token. */
export function ResetPasswordScreen({ query }: At) {
  const t = useText();
  const router = useRouter();
  const token = query.get('token');
  const [form] = useNotifier(passwordResetFormProvider);
  if (!token) {
    return (
      <AuthPage
        icon={linkOffIcon}
        tone="warning"
        title={t('This link is incomplete', 'Tautan ini tidak lengkap')}
        subtitle={t(
          'Open the link from the reset email, or request a new one.',
          'Buka tautan dari email pemulihan, atau minta tautan baru.',
        )}
      >
        <Button wide onTap={() => router.go(to('/auth/forgot-password'))}>
          {t('Request a new link', 'Minta tautan baru')}
        </Button>
      </AuthPage>
    );
  }
  if (!form.isDone) return <NewPassword token={token} />;
  return (
    <AuthPage
      icon={checkCircleIcon}
      title={t('Password updated', 'Kata sandi diperbarui')}
      subtitle={t('Sign in with your new password.', 'Pakai kata sandi baru untuk masuk.')}
    >
      <Button wide onTap={() => router.go(to('/auth/login'))}>
        {t('Sign in now', 'Masuk sekarang')}
      </Button>
    </AuthPage>
  );
}

function NewPassword({ token }: { token: string }) {
  const t = useText();
  const [form, controller] = useNotifier(passwordResetFormProvider);
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const hidden = {
    type: 'password',
    autoComplete: 'new-password',
    readOnly: form.isSubmitting,
  } as const;
  return (
    <AuthPage
      icon={passwordIcon}
      title={t('Reset your password', 'Atur ulang kata sandi')}
      subtitle={t('Choose a new password for your account.', 'Buat kata sandi baru untuk akunmu.')}
    >
      <AuthForm
        state={form}
        message={resetFormMessage(form)}
        buttonLabel={t('Save password', 'Simpan kata sandi')}
        onSubmit={() => void controller.submit(token, password, confirmation)}
      >
        <AuthField
          {...hidden}
          label={t('New password', 'Kata sandi baru')}
          placeholder={t('At least 8 characters', 'Minimal 8 karakter')}
          action="next"
          value={password}
          onChange={setPassword}
        />
        <AuthField
          {...hidden}
          label={t('Confirm password', 'Konfirmasi kata sandi')}
          placeholder={t('Type it again', 'Ketik ulang kata sandi')}
          value={confirmation}
          onChange={setConfirmation}
        />
      </AuthForm>
      <BackToSignInButton />
    </AuthPage>
  );
}
