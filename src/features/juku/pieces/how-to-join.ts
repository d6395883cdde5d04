import { both, type Both } from '../../../core/text/language';

/** What a Sensei tells new students. A class that takes nobody by code has none. */
export const howToJoin = (code: string): Both =>
  code === ''
    ? both(
        'Students join this class by invite link. Copy join link on the website makes one.',
        'Murid masuk ke kelas ini lewat tautan undangan. Buat tautannya di situs web dengan Salin tautan gabung.',
      )
    : both(
        `Share the code ${code} with your students. They enter it on the Juku page to join.`,
        `Bagikan kode ${code} ke murid. Mereka memasukkannya di halaman Juku untuk bergabung.`,
      );
