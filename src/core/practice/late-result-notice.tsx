import { Note } from '../design/components/note';
import { cloudDoneIcon, scheduleSendIcon } from '../design/icons/catalogue';
import { useText } from '../text/language';
import { savedForLater } from '../text/saved-here';

/** For a result that had to wait for a connection: what it earned comes while the learner reads. */
export function LateResultNotice({ xp }: { xp: number | null }) {
  const t = useText();
  return (
    <div aria-live="polite">
      <Note icon={xp === null ? scheduleSendIcon : cloudDoneIcon}>
        {xp === null
          ? t(savedForLater('Its XP comes', 'XP-nya masuk'))
          : t(
              `Your result has arrived. It earned ${xp} XP.`,
              `Hasilmu sudah sampai. Kamu mendapat ${xp} XP.`,
            )}
      </Note>
    </div>
  );
}
