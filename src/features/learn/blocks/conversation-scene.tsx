import { useState } from 'react';

import { CardHeader } from '../../../core/design/components/card-header';
import { playCircleIcon, stopCircleIcon } from '../../../core/design/icons/catalogue';
import { useText } from '../../../core/text/language';
import type { LessonBlockOf } from '../data/lesson-block';
import { DialogueLineCard } from './dialogue-line-card';
import type { LessonBlockViewProps } from './lesson-block-context';
import { useScenePlayer } from './scene-player';
import { SmallButton } from './small-button';
import { toggled } from './toggled';

import styles from './scene.module.css';

/** A conversation to listen to, and to read line by line. */
export function ConversationScene({ block, context }: LessonBlockViewProps<'DialogueBlock'>) {
  const t = useText();
  const { lines, sceneNote } = block;
  const [revealedLines, reveal] = useState<ReadonlySet<number>>(new Set());
  const player = useScenePlayer(
    lines.map(({ japanese }) => japanese),
    context.audio,
  );
  const sides = speakerSides(lines);
  const { isScene } = player.playing;
  return (
    <section className={styles.scene}>
      <div>
        <div className={styles.title}>
          <CardHeader title={t('Conversation', 'Percakapan')} />
          <SmallButton
            icon={isScene ? stopCircleIcon : playCircleIcon}
            onTap={isScene ? player.stopDialogueScene : player.playDialogueAll}
          >
            {isScene ? t('Stop', 'Berhenti') : t('Play scene', 'Putar dialog')}
          </SmallButton>
        </div>
        {sceneNote && <p className={styles.prompt}>{sceneNote}</p>}
      </div>
      <ol className={styles.lines}>
        {lines.map((line, index) => (
          <DialogueLineCard
            key={index}
            line={line}
            onLeft={sides.get(line.speakerId) ?? true}
            revealed={revealedLines.has(index)}
            current={player.playing.line === index}
            onTap={() => reveal((now) => toggled(now, index))}
            onPlay={() => player.playDialogueLine(index)}
          />
        ))}
      </ol>
      <p className={styles.hint}>{t('Tap to see the meaning', 'Ketuk untuk melihat terjemahan')}</p>
    </section>
  );
}

/** True for the left side. They take turns in the order in which they first speak. */
export function speakerSides(
  lines: readonly Pick<LessonBlockOf<'DialogueBlock'>['lines'][number], 'speakerId'>[],
): ReadonlyMap<string, boolean> {
  const speakers = new Set(lines.map(({ speakerId }) => speakerId));
  return new Map(Array.from(speakers, (speaker, index) => [speaker, index % 2 === 0]));
}
