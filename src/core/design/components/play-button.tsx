/*
 * A button that speaks its text on tap and changes its icon while speech is playing; the label
 * names the text, so that several such buttons can be told apart.
 */
import { useText } from '../../text/language';
import { graphicEqIcon, volumeUpIcon } from '../icons/catalogue';
import { useSpeech } from '../use-speech';
import { IconButton } from './button';

/** Reads a Japanese text aloud. */
export function PlayButton({ text }: { text: string }) {
  const t = useText();
  const speech = useSpeech();
  return (
    <IconButton
      icon={speech.isPlaying ? graphicEqIcon : volumeUpIcon}
      label={t(`Play ${text}`, `Putar pelafalan ${text}`)}
      onTap={() => void speech.play(text)}
    />
  );
}
