import { Note } from '../design/components/note';
import { cloudDoneIcon, scheduleSendIcon } from '../design/icons/catalogue';
import { both, useText } from '../text/language';
import { savedForLater, savedHere } from '../text/saved-here';
import { useDelay } from './use-delay';

/** For a result that had to wait for its way: what it earned comes while the learner reads. */
export function LateResultNotice({ xp }: { xp: number | null }) {
  const t = useText();
  const delay = useDelay();
  return (
    <div aria-live="polite">
      <Note icon={xp === null ? scheduleSendIcon : cloudDoneIcon}>
        {xp !== null
          ? t(
              `Your result has arrived. It earned ${xp} XP.`,
              `Hasilmu sudah sampai. Kamu mendapat ${xp} XP.`,
            )
          : t(notes[delay])}
      </Note>
    </div>
  );
}

const notes = {
  line: savedForLater('Its XP comes', 'XP-nya masuk'),
  server: both(
    `${savedHere.en}. Its XP comes once the server can take it.`,
    `${savedHere.id}. XP-nya masuk begitu server bisa menerimanya.`,
  ),
  /** On a slow line. */
  nothing: both(
    `${savedHere.en}. Its XP comes in a moment.`,
    `${savedHere.id}. XP-nya masuk sebentar lagi.`,
  ),
};
