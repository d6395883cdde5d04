import type { JlptLevel } from '../models/jlpt-level';
import { both, type Both } from './language';

/** By which learners know their own. */
export const levelAbouts: Readonly<Record<JlptLevel, Both>> = {
  n5: both('Brand new, or you know your kana', 'Baru mulai, atau baru hafal kana'),
  n4: both('You can read simple sentences', 'Sudah bisa membaca kalimat sederhana'),
  n3: both('You follow most everyday conversation', 'Paham obrolan sehari-hari, meski belum semua'),
  n2: both('News articles and workplace Japanese', 'Berita dan bahasa kantor'),
  n1: both(
    'Almost any Japanese, written or spoken',
    'Hampir semua bahasa Jepang, tulis maupun lisan',
  ),
};
