import { both } from '../../../core/text/language';
import type { SettingEntry } from '../setting-entry';
import { ProfileRow, UsernameRow } from './account-rows';
import { EmailRow } from './email-row';
import { LanguageRow, RegionRow } from './locale-rows';
import { LinkedAccountsRow, PasswordRow, SignOutRow } from './sign-in-rows';

export const accountSettings: readonly SettingEntry[] = [
  {
    id: 'set-profile',
    title: both('Profile', 'Profil'),
    description: both(
      'The name and picture other learners see.',
      'Nama dan foto yang dilihat pembelajar lain.',
    ),
    keywords: [both('Display name', 'Nama tampilan'), both('Picture', 'Foto')],
    Row: ProfileRow,
  },
  {
    id: 'set-username',
    title: both('Username', 'Nama pengguna'),
    description: both(
      "What friends search for, and your profile's address. You can change it once every 30 days.",
      'Nama untuk dicari teman sekaligus alamat profilmu. Bisa diganti sekali tiap 30 hari.',
    ),
    Row: UsernameRow,
  },
  {
    id: 'set-email',
    title: both('Email', 'Email'),
    description: both(
      'Links for a new password and for verifying your address go here.',
      'Tautan untuk kata sandi baru dan verifikasi dikirim ke alamat ini.',
    ),
    Row: EmailRow,
  },
  {
    id: 'set-connected-accounts',
    title: both('Sign-in methods', 'Cara masuk'),
    description: both(
      'The accounts you can use to sign in here.',
      'Akun yang bisa kamu pakai untuk masuk ke sini.',
    ),
    Row: LinkedAccountsRow,
  },
  {
    id: 'set-region',
    title: both('Region', 'Wilayah'),
    description: both(
      'Decides your leaderboard and who you are matched against.',
      'Menentukan papan peringkatmu dan lawan yang kamu temui.',
    ),
    keywords: [both('Country', 'Negara')],
    Row: RegionRow,
  },
  {
    id: 'set-language',
    title: both('Language', 'Bahasa'),
    description: both(
      'The language of menus, lessons and notifications.',
      'Bahasa untuk menu, pelajaran dan notifikasi.',
    ),
    Row: LanguageRow,
  },
  {
    id: 'set-password',
    title: both('New password', 'Kata sandi baru'),
    description: both('We send a link to your email.', 'Kami kirim tautan ke emailmu.'),
    Row: PasswordRow,
  },
  {
    id: 'set-sign-out',
    title: both('Sign out', 'Keluar'),
    description: both(
      'Your account keeps what you learned and chose.',
      'Akunmu menyimpan hasil belajar dan pilihanmu.',
    ),
    Row: SignOutRow,
  },
];
