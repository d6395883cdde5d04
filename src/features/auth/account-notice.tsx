import type { AccountBlock } from '../../core/account/account';
import { sessionProvider } from '../../core/account/session';
import { Button } from '../../core/design/components/button';
import { gppBadIcon, pauseCircleIcon } from '../../core/design/icons/catalogue';
import type { IconSource } from '../../core/design/icons/icon';
import { to } from '../../core/places';
import { useRouter } from '../../core/router/context';
import { useScope } from '../../core/state/react';
import { clockTime, formatLongDate } from '../../core/text/format';
import { both, useText, useUiLocale, type Both } from '../../core/text/language';
import { AuthPage, type AuthTone } from './auth-page';
import { AuthMessage } from './auth-pieces';

export const BannedNotice = ({ block }: { block: AccountBlock }) => (
  <AccountNoticeView
    block={block}
    icon={gppBadIcon}
    tone="danger"
    title={both('This account is banned', 'Akun ini diblokir')}
    body={both(
      "A moderator banned this account. You can't sign in with it, and its data isn't deleted.",
      'Moderator memblokir akun ini. Kamu tidak bisa masuk dengan akun ini, tapi datanya tidak dihapus.',
    )}
  />
);

export const SuspendedNotice = ({ block }: { block: AccountBlock }) => (
  <AccountNoticeView
    block={block}
    icon={pauseCircleIcon}
    tone="warning"
    title={both('This account is suspended', 'Akun ini ditangguhkan')}
    body={both(
      'A moderator suspended this account for a while. It works again on its own when the suspension ends.',
      'Moderator menangguhkan akun ini untuk sementara. Akunmu aktif lagi dengan sendirinya setelah masa penangguhan berakhir.',
    )}
  />
);

/** Tells a learner why their account is closed, for how long, and whom to ask. */
function AccountNoticeView({
  block: { until, reason },
  icon,
  tone,
  title,
  body,
}: {
  block: AccountBlock;
  icon: IconSource;
  tone: AuthTone;
  title: Both;
  body: Both;
}) {
  const t = useText();
  const locale = useUiLocale();
  const router = useRouter();
  const scope = useScope();
  return (
    <AuthPage icon={icon} tone={tone} title={t(title)} subtitle={t(body)}>
      {until !== null && (
        <AuthMessage kind="info">
          {t('Ends ', 'Berakhir ')}
          {formatLongDate(until, locale)} {clockTime(until, locale)}
        </AuthMessage>
      )}
      {reason && (
        <AuthMessage kind="error">
          {t('Reason recorded: ', 'Alasan yang dicatat: ')}
          {reason}
        </AuthMessage>
      )}
      <p>
        {t(
          "If you think this is a mistake, tell us what you were doing and include the account's email address. Our team reads every message.",
          'Kalau menurutmu ini keliru, ceritakan apa yang sedang kamu lakukan dan sertakan alamat email akunmu. Tim kami membaca setiap pesan.',
        )}
      </p>
      <Button wide onTap={() => router.go(to('/feedback'))}>
        {t('Contact support', 'Hubungi tim dukungan')}
      </Button>
      <Button look="plain" wide onTap={() => void scope.control(sessionProvider).signOut()}>
        {t('Sign out', 'Keluar')}
      </Button>
    </AuthPage>
  );
}
