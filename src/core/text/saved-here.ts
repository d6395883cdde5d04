import { both, type Both } from './language';

/** For whatever is safe on the device and has yet to reach the server. */
export const savedHere = both('Saved on this device', 'Tersimpan di perangkat ini');

/** The same, with what happens then: `savedForLater('It goes out', 'Terkirim')`. */
export const savedForLater = (en: string, id: string): Both =>
  both(
    `${savedHere.en}. ${en} as soon as Velunkora can be reached.`,
    `${savedHere.id}. ${id} begitu Velunkora bisa dihubungi.`,
  );

/** For who leaves in the middle of something. */
export const answersAreKept = both(
  'What you answered is kept. You can go on later.',
  'Jawabanmu tersimpan. Kamu bisa lanjut nanti.',
);

export const onAccountLater = savedForLater('It reaches your account', 'Nanti masuk ke akunmu');
