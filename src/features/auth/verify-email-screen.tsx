import { useEffect, useRef } from 'react';

import { emailVerificationProvider } from '../../core/account/auth-forms';
import { SkeletonList } from '../../core/design/components/skeleton';
import { reportIcon, linkOffIcon, markEmailReadIcon } from '../../core/design/icons/catalogue';
import type { At } from '../../core/router/places';
import { useNotifier } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { AuthPage } from './auth-page';
import { OpenAccountSettingsButton } from './auth-pieces';

/** Opened from the link in the mail. The link works once, so it is used once. */
export function VerifyEmailScreen({ query }: At) {
  const t = useText();
  const token = query.get('token');
  const [form, controller] = useNotifier(emailVerificationProvider);
  const isUsed = useRef(false);
  useEffect(() => {
    if (!token || isUsed.current) return;
    isUsed.current = true;
    void controller.verify(token);
  }, [token, controller]);

  if (!token) return <VerificationFailed isIncomplete />;
  if (form.isDone) {
    return (
      <AuthPage
        icon={markEmailReadIcon}
        title={t('Email verified', 'Email terverifikasi')}
        subtitle={t('Your email address is confirmed.', 'Alamat emailmu sudah dikonfirmasi.')}
      >
        <OpenAccountSettingsButton />
      </AuthPage>
    );
  }
  if (!form.isSubmitting) return <VerificationFailed />;
  return (
    <AuthPage title={t('Verifying your email...', 'Memverifikasi alamat emailmu...')}>
      <SkeletonList rows={2} />
    </AuthPage>
  );
}

function VerificationFailed({ isIncomplete = false }: { isIncomplete?: boolean }) {
  const t = useText();
  const subtitle = isIncomplete
    ? t(
        'This link is incomplete. Open the one in the verification email again.',
        'Tautan ini tidak lengkap. Buka lagi tautan dari email verifikasi.',
      )
    : t(
        "We couldn't verify your email. Open the link again, or send a new one from Settings.",
        'Email belum bisa diverifikasi. Buka tautannya lagi, atau kirim tautan baru dari Pengaturan.',
      );
  return (
    <AuthPage
      icon={isIncomplete ? linkOffIcon : reportIcon}
      tone={isIncomplete ? 'warning' : 'danger'}
      title={t('Verification failed', 'Verifikasi gagal')}
      subtitle={subtitle}
    >
      <OpenAccountSettingsButton />
    </AuthPage>
  );
}
