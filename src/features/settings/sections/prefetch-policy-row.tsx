import {
  cloudOffIcon,
  signalCellularAltIcon,
  wifiIcon,
} from '../../../core/design/icons/catalogue';
import type { PrefetchPolicy } from '../../../core/models/settings';
import { preferences } from '../../../core/preferences/definitions';
import { usePreference } from '../../../core/preferences/preferences';
import { both } from '../../../core/text/language';
import { EnumChoiceRow } from '../rows/choice-row';
import type { ChoiceOption } from '../rows/option-sheet';
import type { PreferenceRow } from '../rows/preference-row';

export function PrefetchPolicyRow(row: PreferenceRow<PrefetchPolicy>) {
  const savesData = usePreference(preferences.dataSaver);
  return (
    <EnumChoiceRow
      {...row}
      options={prefetchPolicies}
      sheetNote={savesData ? noteWhileSaving : prefetchNote}
    />
  );
}

const prefetchPolicies: readonly ChoiceOption<PrefetchPolicy>[] = [
  {
    value: 'wifiOnly',
    icon: wifiIcon,
    label: both('On wifi only', 'Hanya di wifi'),
    description: both(
      'The default. On mobile data only the next three lessons are fetched, a few kilobytes.',
      'Bawaan. Lewat data seluler, hanya tiga pelajaran berikutnya yang diunduh lebih dulu, beberapa kilobyte saja.',
    ),
  },
  {
    value: 'wifiAndCellular',
    icon: signalCellularAltIcon,
    label: both('On any connection', 'Di koneksi apa pun'),
    description: both(
      "Best if your data isn't metered.",
      'Cocok kalau kuota internetmu tidak terbatas.',
    ),
  },
  {
    value: 'never',
    icon: cloudOffIcon,
    label: both('Never', 'Tidak pernah'),
    description: both('Content loads when you open it.', 'Konten dimuat saat kamu membukanya.'),
  },
];

const noteWhileSaving = both(
  'Turns off Download ahead and Play audio automatically. Your choices for both return when you switch it off.',
  'Mematikan Unduh lebih dulu dan Putar audio otomatis. Pilihanmu untuk keduanya kembali begitu Hemat kuota dimatikan.',
);
const prefetchNote = both(
  'Your progress syncs on any connection. This only decides when the app spends data on content you have not opened yet.',
  'Progresmu tetap tersinkron di koneksi apa pun. Ini cuma soal kapan aplikasi memakai kuota untuk konten yang belum kamu buka.',
);
