import { both } from '../../../core/text/language';
import type { SettingEntry } from './setting-entry';

export const accountEntries: readonly SettingEntry[] = [
  {
    id: 'set-profile',
    section: 'account',
    title: both('Profile', 'Profil'),
    description: both(
      'The name and picture other learners see.',
      'Nama dan foto yang dilihat pembelajar lain.',
    ),
    keywords: [both('Display name', 'Nama tampilan'), both('Picture', 'Foto')],
  },
  {
    id: 'set-username',
    section: 'account',
    title: both('Username', 'Nama pengguna'),
    description: both(
      "What friends search for, and your profile's address. You can change it once every 30 days.",
      'Nama untuk dicari teman sekaligus alamat profilmu. Bisa diganti sekali tiap 30 hari.',
    ),
  },
  {
    id: 'set-email',
    section: 'account',
    title: both('Email', 'Email'),
    description: both(
      'Links for a new password and for verifying your address go here.',
      'Tautan untuk kata sandi baru dan verifikasi dikirim ke alamat ini.',
    ),
  },
  {
    id: 'set-connected-accounts',
    section: 'account',
    title: both('Sign-in methods', 'Cara masuk'),
    description: both(
      'The accounts you can use to sign in here.',
      'Akun yang bisa kamu pakai untuk masuk ke sini.',
    ),
  },
  {
    id: 'set-region',
    section: 'account',
    title: both('Region', 'Wilayah'),
    description: both(
      'Decides your leaderboard and who you are matched against.',
      'Menentukan papan peringkatmu dan lawan yang kamu temui.',
    ),
    keywords: [both('Country', 'Negara')],
  },
  {
    id: 'set-language',
    section: 'account',
    title: both('Language', 'Bahasa'),
    description: both(
      'The language of menus, lessons and notifications.',
      'Bahasa untuk menu, pelajaran dan notifikasi.',
    ),
  },
];

/** What learners also look for here, though there is nothing to set. */
export const accountActions: readonly SettingEntry[] = [
  {
    id: 'set-password',
    section: 'account',
    title: both('New password', 'Kata sandi baru'),
    description: both('We send a link to your email.', 'Kami kirim tautan ke emailmu.'),
  },
  {
    id: 'set-sign-out',
    section: 'account',
    title: both('Sign out', 'Keluar'),
    description: both(
      'Your account keeps what you learned and chose.',
      'Akunmu menyimpan hasil belajar dan pilihanmu.',
    ),
  },
];
