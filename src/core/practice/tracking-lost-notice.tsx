/*
 * Draws a warning note in the learner's language. It takes no props and checks nothing itself, so
 * whoever renders it decides when the session counts as expired.
 */
import { Note } from '../design/components/note';
import { cloudOffIcon } from '../design/icons/catalogue';
import { useText } from '../text/language';

/** The session has expired: it goes on, but earns nothing more. */
export function TrackingLostNotice() {
  const t = useText();
  return (
    <Note tone="warn" icon={cloudOffIcon}>
      {t(
        'This session expired. Your answers still get checked, but from here on they earn no XP. Start a new session to earn XP.',
        'Sesi ini sudah kedaluwarsa. Jawabanmu tetap diperiksa, tapi mulai sekarang tidak mendapat XP. Mulai sesi baru untuk mendapat XP.',
      )}
    </Note>
  );
}
