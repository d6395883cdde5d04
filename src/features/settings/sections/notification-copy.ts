import type { NotificationKind } from '../../../core/models/social';
import { both, type Both } from '../../../core/text/language';

interface KindCopy {
  readonly label: Both;
  readonly description?: Both;
}

export const notificationCopy: Readonly<Record<NotificationKind, KindCopy>> = {
  adminAction: {
    label: both('Moderation', 'Moderasi'),
    description: both(
      'Warnings and suspensions, including when one is lifted',
      'Peringatan dan penangguhan akun, termasuk saat dicabut',
    ),
  },
  broadcast: {
    label: both('Announcements', 'Pengumuman'),
    description: both('News from the Velunkora team', 'Kabar dari tim Velunkora'),
  },
  achievement: {
    label: both('Rewards', 'Hadiah'),
    description: both('Bonus word packs and other rewards', 'Pack kata bonus dan hadiah lainnya'),
  },
  classroom: {
    label: both('Juku', 'Juku'),
    description: both(
      'Assignments, feedback and class announcements',
      'Tugas, masukan, dan pengumuman kelas',
    ),
  },
  studyReminder: {
    label: both('Study reminder', 'Pengingat belajar'),
    description: both(
      "One evening nudge, only when cards are waiting and you haven't studied yet",
      'Satu pengingat malam, hanya jika ada kartu menunggu dan kamu belum belajar',
    ),
  },
  feedbackReply: {
    label: both('Feedback replies', 'Balasan masukan'),
    description: both(
      'Replies to your feedback and reports. With this off, replies still wait on the Feedback screen.',
      'Balasan atas masukan dan laporanmu. Kalau dimatikan, balasannya tetap menunggu di layar Masukan.',
    ),
  },
  matchResult: { label: both('Match results', 'Hasil pertandingan') },
  tournament: { label: both('Tournaments', 'Turnamen') },
  social: {
    label: both('Friends', 'Teman'),
    description: both(
      'Friend requests and accepted requests',
      'Permintaan teman dan saat permintaanmu diterima',
    ),
  },
  system: {
    label: both('Account and security', 'Akun dan keamanan'),
    description: both(
      'Sign-in, verification and support replies',
      'Masuk, verifikasi, dan balasan dukungan',
    ),
  },
  unknown: { label: both('Notice', 'Pemberitahuan') },
};
