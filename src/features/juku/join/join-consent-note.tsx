import { Note } from '../../../core/design/components/note';
import { visibilityIcon } from '../../../core/design/icons/catalogue';
import { useText } from '../../../core/text/language';

import styles from './join.module.css';

/** Whoever joins knows before what the Sensei will see. */
export function JoinConsentNote({ needsApproval = false }: { needsApproval?: boolean }) {
  const t = useText();
  return (
    <Note icon={visibilityIcon}>
      {t(
        "Once you join, this class's Sensei can see your XP, streak, cards, recent practice and task progress until you leave the class.",
        'Setelah bergabung, Sensei kelas ini bisa melihat XP, streak, kartu, latihan terakhir, dan progres tugasmu sampai kamu keluar dari kelas.',
      )}
      {needsApproval && (
        <p className={styles.approval}>
          {t(
            'For this class you send a request first, and the Sensei approves it.',
            'Untuk kelas ini, kamu mengirim permintaan dulu dan Sensei yang menyetujuinya.',
          )}
        </p>
      )}
    </Note>
  );
}
