import type { NotificationKind } from '../../../core/models/notification-kind';
import { both, type Both } from '../../../core/text/language';

/** What the learner hears of, by kind. */
export const notificationDescriptions: { readonly [kind in NotificationKind]?: Both } = {
  adminAction: both(
    'Warnings and suspensions, including when one is lifted',
    'Peringatan dan penangguhan akun, termasuk saat dicabut',
  ),
  broadcast: both('News from the Velunkora team', 'Kabar dari tim Velunkora'),
  achievement: both('Bonus word packs and other rewards', 'Pack kata bonus dan hadiah lainnya'),
  classroom: both(
    'Assignments, feedback and class announcements',
    'Tugas, masukan, dan pengumuman kelas',
  ),
  studyReminder: both(
    "One evening nudge, only when cards are waiting and you haven't studied yet",
    'Satu pengingat malam, hanya jika ada kartu menunggu dan kamu belum belajar',
  ),
  feedbackReply: both(
    'Replies to your feedback and reports. With this off, replies still wait on the Feedback screen.',
    'Balasan atas masukan dan laporanmu. Kalau dimatikan, balasannya tetap menunggu di layar Masukan.',
  ),
  social: both(
    'Friend requests and accepted requests',
    'Permintaan teman dan saat permintaanmu diterima',
  ),
  system: both(
    'Sign-in, verification and support replies',
    'Masuk, verifikasi, dan balasan dukungan',
  ),
};
