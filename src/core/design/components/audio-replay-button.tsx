import { graphicEqIcon, volumeUpIcon } from '../icons/catalogue';
import { Icon } from '../icons/icon';
import { AnswerRevealBlock } from './answer-reveal-block';
import { classes } from './classes';
import { Pressable } from './pressable';

import styles from './answers.module.css';

/** Plays what the question is about; the text comes out once the answer is known. */
export function AudioReplayButton({
  label,
  playing,
  onTap,
  reveal,
}: {
  label: string;
  playing: boolean;
  onTap: () => void;
  reveal?: string | null;
}) {
  return (
    <div className={styles.audio}>
      <Pressable
        feel="card"
        aria-label={label}
        className={classes(styles.play, playing && styles.playing)}
        onTap={onTap}
      >
        <Icon of={playing ? graphicEqIcon : volumeUpIcon} size={36} />
      </Pressable>
      {reveal && <AnswerRevealBlock text={reveal} />}
    </div>
  );
}
