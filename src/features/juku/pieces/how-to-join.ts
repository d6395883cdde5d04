import { both, type Both } from '../../../core/text/language';
import type { Classroom } from '../data/classroom';

/** What a Sensei tells new students; nothing while the class takes none. */
export function howToJoin({ code, status }: Pick<Classroom, 'code' | 'status'>): Both {
  if (status !== 'active') return both('', '');
  if (code === '') {
    return both(
      'Students join this class by invite link. Copy join link on the website makes one.',
      'Murid masuk ke kelas ini lewat tautan undangan. Buat tautannya di situs web dengan Salin tautan gabung.',
    );
  }
  return both(
    `Share the code ${code} with your students. They enter it on the Juku page to join.`,
    `Bagikan kode ${code} ke murid. Mereka memasukkannya di halaman Juku untuk bergabung.`,
  );
}
