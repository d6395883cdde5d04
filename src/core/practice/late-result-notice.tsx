import { Note } from '../design/components/note';
import { cloudDoneIcon, scheduleSendIcon } from '../design/icons/catalogue';
import { isOffline } from '../platform/online';
import { useWatch } from '../state/react';
import { both, useText } from '../text/language';
import { savedForLater, savedHere } from '../text/saved-here';

/** For a result that had to wait for its way: what it earned comes while the learner reads. */
export function LateResultNotice({ xp }: { xp: number | null }) {
  const t = useText();
  const offline = useWatch(isOffline);
  return (
    <div aria-live="polite">
      <Note icon={xp === null ? scheduleSendIcon : cloudDoneIcon}>
        {xp !== null
          ? t(
              `Your result has arrived. It earned ${xp} XP.`,
              `Hasilmu sudah sampai. Kamu mendapat ${xp} XP.`,
            )
          : t(offline ? savedForLater('Its XP comes', 'XP-nya masuk') : onItsWay)}
      </Note>
    </div>
  );
}

/** On a slow line, where there is a signal. */
const onItsWay = both(
  `${savedHere.en}. Its XP comes in a moment.`,
  `${savedHere.id}. XP-nya masuk sebentar lagi.`,
);
