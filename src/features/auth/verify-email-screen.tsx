import { useEffect, useRef } from 'react';

import { emailVerificationProvider } from '../../core/account/auth-forms';
import { SkeletonList } from '../../core/design/components/skeleton';
import { reportIcon, linkOffIcon, markEmailReadIcon } from '../../core/design/icons/catalogue';
import type { At } from '../../core/router/places';
import { useNotifier } from '../../core/state/react';
import { both, useText } from '../../core/text/language';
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

  if (!token) return <VerificationFailed why="incomplete" />;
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
  if (form.failure) {
    return <VerificationFailed why={form.failure.is === 'badRequest' ? 'over' : 'unanswered'} />;
  }
  return (
    <AuthPage title={t('Verifying your email...', 'Memverifikasi alamat emailmu...')}>
      <SkeletonList rows={2} />
    </AuthPage>
  );
}

const failures = {
  incomplete: {
    icon: linkOffIcon,
    tone: 'warning',
    title: both('Verification failed', 'Verifikasi gagal'),
    text: both(
      'This link is incomplete. Open the one in the verification email again.',
      'Tautan ini tidak lengkap. Buka lagi tautan dari email verifikasi.',
    ),
  },
  over: {
    icon: linkOffIcon,
    tone: 'warning',
    title: both('This link no longer works', 'Tautan ini sudah tidak berlaku'),
    text: both(
      'It was used already, or it is too old. Settings shows whether your email still needs verifying.',
      'Tautannya sudah dipakai atau sudah terlalu lama. Pengaturan menunjukkan apakah emailmu masih perlu diverifikasi.',
    ),
  },
  unanswered: {
    icon: reportIcon,
    tone: 'danger',
    title: both('Verification failed', 'Verifikasi gagal'),
    text: both(
      "We couldn't verify your email. Open the link again, or send a new one from Settings.",
      'Email belum bisa diverifikasi. Buka tautannya lagi, atau kirim tautan baru dari Pengaturan.',
    ),
  },
} as const;

function VerificationFailed({ why }: { why: keyof typeof failures }) {
  const t = useText();
  const { icon, tone, title, text } = failures[why];
  return (
    <AuthPage icon={icon} tone={tone} title={t(title)} subtitle={t(text)}>
      <OpenAccountSettingsButton />
    </AuthPage>
  );
}
