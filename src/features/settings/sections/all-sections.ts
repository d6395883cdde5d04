import {
  accountCircleIcon,
  inventory2Icon,
  lockIcon,
  menuBookIcon,
  mobileIcon,
  notificationsIcon,
  paletteIcon,
  volumeUpIcon,
} from '../../../core/design/icons/catalogue';
import type { IconSource } from '../../../core/design/icons/icon';
import { enumeration } from '../../../core/records/enumeration';
import type { OneOf } from '../../../core/records/kinds';
import { both, type Both } from '../../../core/text/language';
import type { SettingEntry } from '../setting-entry';
import { accountSettings } from './account';
import { appearanceSettings } from './appearance';
import { audioSettings } from './audio';
import { dataSettings } from './data';
import { deviceSettings } from './device';
import { notificationSettings } from './notifications';
import { privacySettings } from './privacy';
import { studySettings } from './study';

export const SettingsSection = enumeration('SettingsSection', [
  'account',
  'appearance',
  'audio',
  'study',
  'device',
  'notifications',
  'privacy',
  'data',
]);
export type SettingsSection = OneOf<typeof SettingsSection>;

interface SectionOfSettings {
  readonly icon: IconSource;
  readonly japaneseLabel: string;
  readonly title: Both;
  readonly note: Both;
  readonly entries: readonly SettingEntry[];
  /** Said below the rows. */
  readonly afterword?: Both;
}

export const settingsSections: Readonly<Record<SettingsSection, SectionOfSettings>> = {
  account: {
    icon: accountCircleIcon,
    japaneseLabel: 'アカウント',
    title: both('Account', 'Akun'),
    note: both('Your name, sign-in methods and region.', 'Namamu, cara masuk, dan wilayahmu.'),
    entries: accountSettings,
  },
  appearance: {
    icon: paletteIcon,
    japaneseLabel: '外観',
    title: both('Appearance', 'Tampilan'),
    note: both('Colors, motion and the mascot.', 'Warna, gerak, dan maskot.'),
    entries: appearanceSettings,
  },
  audio: {
    icon: volumeUpIcon,
    japaneseLabel: '音',
    title: both('Sound', 'Suara'),
    note: both(
      'Sound effects and speech are separate. Muting one leaves the other alone.',
      'Efek suara dan audio ucapan diatur terpisah. Mematikan yang satu tidak membisukan yang lain.',
    ),
    entries: audioSettings,
    afterword: both(
      "Japanese audio plays at your device's media volume. The Volume slider above is for sound effects only.",
      'Audio bahasa Jepang mengikuti volume media perangkatmu. Penggeser Volume di atas hanya untuk efek suara.',
    ),
  },
  study: {
    icon: menuBookIcon,
    japaneseLabel: '学習',
    title: both('Study', 'Belajar'),
    note: both(
      'Level, daily goal, study pace and help with reading Japanese.',
      'Level, target harian, kecepatan belajar, dan bantuan membaca teks Jepang.',
    ),
    entries: studySettings,
  },
  device: {
    icon: mobileIcon,
    japaneseLabel: '端末',
    title: both('This device', 'Perangkat ini'),
    note: both(
      'These settings are saved on this device only. Your other devices keep their own.',
      'Setelan di bagian ini tersimpan di perangkat ini saja. Perangkat lain yang memakai akunmu punya setelannya sendiri.',
    ),
    entries: deviceSettings,
  },
  notifications: {
    icon: notificationsIcon,
    japaneseLabel: '通知',
    title: both('Notifications', 'Notifikasi'),
    note: both(
      "Which notices you get, and how they're delivered.",
      'Jenis kabar yang kamu terima dan cara pengirimannya.',
    ),
    entries: notificationSettings,
  },
  privacy: {
    icon: lockIcon,
    japaneseLabel: '公開範囲',
    title: both('Privacy', 'Privasi'),
    note: both(
      "Who can see or reach you, and who you've blocked.",
      'Siapa yang bisa melihat atau menghubungimu, serta siapa yang kamu blokir.',
    ),
    entries: privacySettings,
  },
  data: {
    icon: inventory2Icon,
    japaneseLabel: 'データ',
    title: both('Your data', 'Datamu'),
    note: both(
      'Download a copy of your data, or erase your progress or account.',
      'Unduh salinan datamu, reset progres, atau hapus akun.',
    ),
    entries: dataSettings,
  },
};
