import {
  cloudDoneIcon,
  scheduleSendIcon,
  syncIcon,
  warningIcon,
} from '../../design/icons/catalogue';
import type { IconSource } from '../../design/icons/icon';
import { formatCount } from '../../text/format';
import { both, type Both } from '../../text/language';
import type { SyncStatus } from '../sync/sync-status';

interface StatusCopy {
  readonly icon: IconSource;
  readonly text: Both;
}

/** A status in words. */
export function statusCopyOf(status: SyncStatus): StatusCopy {
  switch (status.is) {
    case 'failed':
      return { icon: warningIcon, text: failedText(status.count) };
    case 'sending':
      return { icon: syncIcon, text: both('Sending your changes', 'Mengirim perubahanmu') };
    case 'late':
      return { icon: scheduleSendIcon, text: lateText(status.count) };
    case 'pending':
      return { icon: scheduleSendIcon, text: pendingText(status.count) };
    case 'synced':
      return {
        icon: cloudDoneIcon,
        text: both(
          'Everything you did is on your account.',
          'Semua yang kamu kerjakan sudah masuk ke akun.',
        ),
      };
  }
}

const failedText = (count: number) =>
  count === 1
    ? both("One change couldn't be sent", 'Satu perubahan gagal terkirim')
    : both(`${count} changes couldn't be sent`, `${count} perubahan gagal terkirim`);

const lateText = (count: number) =>
  count === 1
    ? both(
        'One change is safe here. The server could not take it yet.',
        'Satu perubahan aman di sini. Server belum bisa menerimanya.',
      )
    : both(
        `${count} changes are safe here. The server could not take them yet.`,
        `${count} perubahan aman di sini. Server belum bisa menerimanya.`,
      );

const pendingText = (count: number) =>
  count === 1
    ? both('One change is waiting for a connection', 'Satu perubahan menunggu koneksi')
    : both(
        `${formatCount(count, 'en')} changes are waiting for a connection`,
        `${formatCount(count, 'id')} perubahan menunggu koneksi`,
      );
