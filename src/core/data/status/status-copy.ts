import { formatCount } from '../../text/format';
import { both, type Both } from '../../text/language';
import type { SyncStatus } from '../sync/sync-status';

/** A status in words. */
export function statusTextOf(status: SyncStatus): Both {
  switch (status.is) {
    case 'failed':
      return failedText(status.count);
    case 'sending':
      return both('Sending your changes', 'Mengirim perubahanmu');
    case 'late':
      return lateText(status.count);
    case 'pending':
      return pendingText(status.count);
    case 'synced':
      return both(
        'Everything you did is on your account.',
        'Semua yang kamu kerjakan sudah masuk ke akun.',
      );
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
