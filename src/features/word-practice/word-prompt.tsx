/*
 * Shows the word of a question, either written or spoken. A written word of up to four characters
 * stands in squares, and a longer one is set as a line of text. A spoken word plays once after
 * mounting if the learner's preference allows it, and again on each press. If no voice is
 * available, the text and a notice take the place of the button for as long as the component stays
 * mounted.
 */
import { useEffect, useEffectEvent, useState } from 'react';

import { AudioReplayButton } from '../../core/design/components/audio-replay-button';
import { JpText } from '../../core/design/components/jp-text';
import { Note } from '../../core/design/components/note';
import { PracticeSquares } from '../../core/design/components/practice-squares';
import { volumeOffIcon } from '../../core/design/icons/catalogue';
import { noVoice, useSpeech } from '../../core/design/use-speech';
import { deviceClock } from '../../core/platform/clock';
import { useAudioAutoplay } from '../../core/preferences/audio-autoplay';
import { useText } from '../../core/text/language';

import styles from './word-practice.module.css';

/** The word that is asked about. Short ones stand in squares, to be looked at closely. */
export const WordPrompt = ({ text, reading }: { text: string; reading?: string | null }) =>
  Array.from(text).length <= 4 ? (
    <PracticeSquares text={text} reading={reading ?? null} size={36} />
  ) : (
    <JpText
      text={text}
      reading={reading ?? null}
      slot={reading ? 'isolated' : 'answer'}
      face="teach"
      size={36}
      textAlign="center"
    />
  );

/** Says the word when it comes, and again on each press. Without a voice it is there to read. */
export function ListeningPrompt({ text }: { text: string }) {
  const t = useText();
  const speech = useSpeech();
  const playsItself = useAudioAutoplay();
  const [isMute, setMute] = useState(false);
  const playPrompt = async () => {
    if ((await speech.speak(text)) === 'unavailable') setMute(true);
  };
  // Reads the preference and the text as they are when it runs, so the effect need not depend on
  // them and does not play again when they change.
  const begin = useEffectEvent(() => {
    if (playsItself) void playPrompt();
  });
  // What `after` returns serves as the cleanup, so a prompt that goes away at once does not speak.
  // A new text alone starts nothing: the component has to be mounted anew.
  useEffect(() => deviceClock.after(0, () => begin()), []);
  if (isMute) {
    return (
      <>
        <JpText text={text} slot="answer" face="teach" size={36} textAlign="center" />
        <div className={styles.mute}>
          <Note tone="warn" icon={volumeOffIcon}>
            {t(noVoice)}
          </Note>
        </div>
      </>
    );
  }
  return (
    <AudioReplayButton
      label={t('Play the word again', 'Putar lagi katanya')}
      playing={speech.isPlaying}
      onTap={() => void playPrompt()}
    />
  );
}
