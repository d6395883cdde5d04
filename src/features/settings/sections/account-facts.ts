import type { Account } from '../../../core/account/account';
import type { Region } from '../../../core/models/account';
import type { Time } from '../../../core/records/time';
import type { RegionInfo } from '../../../core/settings/settings-bootstrap';
import { counted } from '../../../core/text/format';
import { both, type Both } from '../../../core/text/language';
import { lockedUntil } from '../username/username-messages';

const hour = 3_600_000;
const day = 24 * hour;

export const regionLabels: Readonly<Record<Region, Both>> = {
  jp: both('Japan', 'Jepang'),
  eastAsia: both('East Asia', 'Asia Timur'),
  sea: both('Southeast Asia', 'Asia Tenggara'),
  southAsia: both('South Asia', 'Asia Selatan'),
  eu: both('Europe', 'Eropa'),
  na: both('North America', 'Amerika Utara'),
  latam: both('Latin America', 'Amerika Latin'),
  mena: both('Middle East & North Africa', 'Timur Tengah & Afrika Utara'),
  africa: both('Africa', 'Afrika'),
  oceaniaOther: both('Oceania & other', 'Oseania & lainnya'),
};

const providerNames = new Map([
  ['google', 'Google'],
  ['github', 'GitHub'],
  ['discord', 'Discord'],
]);

export const linkedProviderLabel = (provider: string): string =>
  providerNames.get(provider) ?? provider;

/** When the learner may change their username again; null when that is now. */
function usernameUnlockAt(changedAt: Time | null, now: Time): Time | null {
  const end = changedAt === null ? now : changedAt + 30 * day;
  return end > now ? end : null;
}

export function usernameNote(
  { username, usernameChangedAt, usernameForceRenameRequiredAt }: Account,
  now: Time,
): Both | null {
  if (usernameForceRenameRequiredAt !== null) {
    return both(
      'A moderator asked you to pick a new username. You can change it now without the 30-day wait.',
      'Moderator meminta nama pengguna baru. Kamu bisa menggantinya sekarang tanpa menunggu 30 hari.',
    );
  }
  const unlockAt = usernameUnlockAt(usernameChangedAt, now);
  if (unlockAt !== null) return lockedUntil(unlockAt);
  if (username !== null) return null;
  return both(
    'Pick a username to give your profile an address.',
    'Pilih nama pengguna agar profilmu punya alamat.',
  );
}

export function emailNote({ email, emailVerified, pendingEmail }: Account): Both | null {
  if (pendingEmail) {
    return both(
      `Waiting for you to confirm ${pendingEmail}.`,
      `Menunggu kamu mengonfirmasi ${pendingEmail}.`,
    );
  }
  if (emailVerified) return null;
  return both(
    `Verify ${email} to secure your account.`,
    `Verifikasi ${email} untuk meningkatkan keamanan akunmu.`,
  );
}

function daysUntilRegionChange(availableAt: Time, now: Time): number {
  const hours = Math.floor(Math.max(availableAt - now, 0) / hour);
  return Math.ceil(hours / 24);
}

export function regionNote(
  { pendingRequest, nextChangeAvailableAt }: RegionInfo,
  now: Time,
): Both | null {
  if (pendingRequest) {
    return both(
      'Your region change request is waiting for admin review.',
      'Permohonan ganti wilayahmu menunggu ditinjau admin.',
    );
  }
  if (nextChangeAvailableAt === null) return null;
  const days = daysUntilRegionChange(nextChangeAvailableAt, now);
  return both(
    `You can change your region again in ${counted(days, 'day')}.`,
    `Wilayahmu bisa diganti lagi dalam ${days} hari.`,
  );
}
