import { Note } from '../design/components/note';
import { cloudDoneIcon, scheduleSendIcon } from '../design/icons/catalogue';
import { useText } from '../text/language';

/** For a result that had to wait for a connection: what it earned comes while the learner reads. */
export function LateResultNotice({ xp }: { xp: number | null }) {
  const t = useText();
  return (
    <div aria-live="polite">
      <Note icon={xp === null ? scheduleSendIcon : cloudDoneIcon}>
        {xp === null
          ? t(
              'Saved on this phone. Its XP comes once there is a signal.',
              'Tersimpan di ponsel. XP-nya masuk begitu ada sinyal.',
            )
          : t(
              `Your result has arrived. It earned ${xp} XP.`,
              `Hasilmu sudah sampai. Kamu mendapat ${xp} XP.`,
            )}
      </Note>
    </div>
  );
}
