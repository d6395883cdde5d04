import { useEffect, useEffectEvent, useState } from 'react';

import { AudioReplayButton } from '../../../core/design/components/audio-replay-button';
import { useSpeech } from '../../../core/design/use-speech';
import { deviceClock } from '../../../core/platform/clock';
import { ReadAloud } from '../../../core/practice/read-aloud';
import { useAudioAutoplay } from '../../../core/preferences/audio-autoplay';
import type { Duration } from '../../../core/records/time';
import { useText } from '../../../core/text/language';
import { SaidHeadword } from './headword';

/** The card has come to rest when its word is heard. */
const landing: Duration = 200;

/** A word to know by its sound. It is written where the device has no voice for it. */
export function SpokenHeadword({
  text,
  reading,
  isOnTop,
}: {
  text: string;
  reading: string;
  /** It begins when its card is shown. */
  isOnTop: boolean;
}) {
  const t = useText();
  const speech = useSpeech();
  const playsItself = useAudioAutoplay();
  const [isMute, setMute] = useState(false);
  const play = async () => {
    if ((await speech.speak(reading || text)) === 'unavailable') setMute(true);
  };
  const begin = useEffectEvent(() => {
    if (playsItself) void play();
  });
  useEffect(() => (isOnTop ? deviceClock.after(landing, () => begin()) : undefined), [isOnTop]);
  if (isMute) return <SaidHeadword text={text} reading={reading} isSaid={isOnTop} />;
  return (
    <ReadAloud isNow={isOnTop}>
      <AudioReplayButton
        label={t('Play the word again', 'Putar lagi katanya')}
        playing={speech.isPlaying}
        onTap={() => void play()}
      />
    </ReadAloud>
  );
}
