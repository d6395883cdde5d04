import { Note } from '../design/components/note';
import { cloudOffIcon } from '../design/icons/catalogue';
import { useText } from '../text/language';

/** The server has forgotten the session: it goes on, but earns nothing. */
export function TrackingLostNotice() {
  const t = useText();
  return (
    <Note tone="warn" icon={cloudOffIcon}>
      {t(
        "This session expired, so its XP won't be saved. Your answers still get checked. Start a new session to earn XP.",
        'Sesi ini sudah kedaluwarsa, jadi XP-nya tidak tersimpan. Jawabanmu tetap diperiksa. Mulai sesi baru untuk mendapat XP.',
      )}
    </Note>
  );
}
