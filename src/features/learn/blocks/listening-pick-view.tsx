import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { AnswerChoiceGroup } from '../../../core/design/components/answer-choice-group';
import { AudioReplayButton } from '../../../core/design/components/audio-replay-button';
import { Button } from '../../../core/design/components/button';
import { FuriganaScope } from '../../../core/design/components/furigana-scope';
import { RuledText } from '../../../core/design/components/ruled-text';
import { useInSight } from '../../../core/design/in-sight';
import { deviceClock } from '../../../core/platform/clock';
import { useText } from '../../../core/text/language';
import { AnswerFeedback } from './answer-feedback';
import { Exercise } from './exercise';
import type { LessonBlockViewProps } from './lesson-block-context';
import { recordingNotice } from './recording-notice';
import { useWhenDone } from './when-done';

import styles from './exercise.module.css';

/** A line to hear, and what it could have been. It is written out once something is picked. */
export function ListeningPickView({
  block,
  blockIndex,
  context,
}: LessonBlockViewProps<'ListeningPickBlock'>) {
  const t = useText();
  const [picked, pick] = useState<number | null>(null);
  useWhenDone(picked !== null, () => context.onGatePassed(blockIndex));
  /** A new one stops the one before, which then ends as well. */
  const [plays, countPlays] = useState(0);
  const { ttsScript, audioSrc, choices, correctIndex, readings } = block;
  const { speakLessonText, playLessonClip } = context.audio;
  const playBlockAudio = async (isAsked: boolean) => {
    countPlays((running) => running + 1);
    if (ttsScript) await speakLessonText(ttsScript, isAsked);
    else if (audioSrc) await playLessonClip(audioSrc, isAsked);
    countPlays((running) => running - 1);
  };
  const place = useRef<HTMLDivElement>(null);
  const isSeen = useInSight(place); // its step is drawn before it is shown
  const begin = useEffectEvent(() => {
    if (context.playsItself && picked === null) void playBlockAudio(false);
  });
  useEffect(() => (isSeen ? deviceClock.after(0, () => begin()) : undefined), [isSeen]);
  return (
    <Exercise
      title={t('Listen and pick', 'Dengarkan lalu pilih')}
      prompt={block.prompt}
      question={
        ttsScript || audioSrc ? (
          <>
            <div ref={place}>
              <AudioReplayButton
                label={plays > 0 ? t('Playing…', 'Memutar...') : t('Play', 'Putar')}
                playing={plays > 0}
                onTap={() => void playBlockAudio(true)}
              />
            </div>
            {ttsScript && <Transcript text={ttsScript} isWritten={picked !== null} />}
          </>
        ) : (
          <p className={styles.notice}>{t(recordingNotice(context.online))}</p>
        )
      }
    >
      {/* Else the readings of the choices say what is heard. */}
      <FuriganaScope preference="off">
        <AnswerChoiceGroup
          label={t('Answer choices', 'Pilihan jawaban')}
          choices={choices.map(({ label, personaId }, value) => ({
            value,
            label: label || personaId || '',
            isJapanese: !personaId,
            reading: readings.get(label ?? '') ?? null,
          }))}
          selected={picked}
          correct={correctIndex}
          revealed={picked !== null}
          onSelect={(choice) => {
            pick(choice);
            void playBlockAudio(false);
          }}
        />
      </FuriganaScope>
      <AnswerFeedback
        isRight={picked === null ? null : picked === correctIndex}
        brief={!block.explanation}
        note={block.explanation}
        action={
          picked !== correctIndex && (
            <Button look="plain" onTap={() => pick(null)}>
              {t('Try again', 'Coba lagi')}
            </Button>
          )
        }
      />
    </Exercise>
  );
}

/** Until it is written out, it takes its place unseen. */
const Transcript = ({ text, isWritten }: { text: string; isWritten: boolean }) => (
  <RuledText>
    <p lang="ja" className={styles.transcript} data-unseen={isWritten ? undefined : text}>
      {isWritten && text}
    </p>
  </RuledText>
);
