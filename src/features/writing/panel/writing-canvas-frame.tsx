import { memo, useState } from 'react';

import { Button } from '../../../core/design/components/button';
import { DensityHint } from '../../../core/design/density';
import { editIcon, playArrowIcon } from '../../../core/design/icons/catalogue';
import { usePrefersReducedMotion } from '../../../core/design/motion/motion';
import { LiveRegion } from '../../../core/practice/live-region';
import type { Time } from '../../../core/records/time';
import type { CharacterStrokes } from '../../../core/strokes/parse-strokes';
import { useText } from '../../../core/text/language';
import type { DrawAttempt, DrawCatalogEntry, DrawLevel } from '../data/draw-records';
import type { DrawAttemptOutcome } from '../session/draw-session-state';
import { CharacterHeader } from './character-header';
import { FeedbackLine } from './feedback-line';
import { instruction } from './instruction';
import { StrokeGuideView } from './stroke-guide-view';
import { StrokeOrderStrip } from './stroke-order-strip';
import { useWriting } from './use-writing';

import styles from './panel.module.css';

export interface WritingPanelProps {
  readonly entry: DrawCatalogEntry;
  readonly strokes: CharacterStrokes;
  readonly level: DrawLevel;
  /** Null while nobody here knows. */
  readonly passCount: number | null;
  readonly mastered: boolean;
  readonly submitAttempt: (
    attempt: DrawAttempt,
    clientMutationId: string,
  ) => Promise<DrawAttemptOutcome>;
  readonly now: () => Time;
}

/** Where one character is written. Another level, or another try, begins with clean paper. */
export function WritingCanvasFrame(props: WritingPanelProps) {
  const { entry, strokes, level, mastered } = props;
  const [round, begin] = useState(1);
  return (
    <div className={styles.panel}>
      <CharacterHeader entry={entry} level={level} mastered={mastered} />
      {level === 'preview' && <StrokeOrderStrip strokes={strokes} />}
      <Paper key={`${level} ${round}`} {...props} onAgain={() => begin((last) => last + 1)} />
      <Notes passCount={props.passCount} />
    </div>
  );
}

/** Every stroke draws this anew, and nothing around it. */
function Paper({ onAgain, ...props }: WritingPanelProps & { onAgain: () => void }) {
  const writing = useWriting(props);
  const [isReplaying, replay] = useState(false);
  return (
    <>
      <StrokeGuideView
        strokes={props.strokes}
        progress={writing.progress}
        canDraw={writing.canDraw}
        isReplaying={isReplaying}
        onReplayDone={() => replay(false)}
        onStroke={writing.takeStroke}
      />
      <div className={styles.below}>
        <FeedbackLine writing={writing} onAgain={onAgain} />
        <ReplayRow isOn={isReplaying} onChange={replay} />
      </div>
      <LiveRegion text={writing.said} />
    </>
  );
}

const passesToMaster = 10;

function Notes({ passCount }: { passCount: number | null }) {
  const t = useText();
  const passes = Math.min(passCount ?? 0, passesToMaster);
  return (
    <>
      <DensityHint text={t(instruction)}>
        <p className={styles.hint}>{t(instruction)}</p>
      </DensityHint>
      {passCount !== null && (
        <p className={styles.hint}>
          {t(
            `${passes}/${passesToMaster} correct traces`,
            `${passes}/${passesToMaster} kali tulis benar`,
          )}
        </p>
      )}
    </>
  );
}

const ReplayRow = memo(function ReplayRow({
  isOn,
  onChange,
}: {
  isOn: boolean;
  onChange: (isOn: boolean) => void;
}) {
  const t = useText();
  const isStill = usePrefersReducedMotion();
  return (
    <div className={styles.replay}>
      {isOn && isStill && (
        <span className={styles.hint}>
          {t('Stroke order, numbered', 'Urutan goresan, bernomor')}
        </span>
      )}
      <Button look="plain" icon={isOn ? editIcon : playArrowIcon} onTap={() => onChange(!isOn)}>
        {isOn ? t('Start writing', 'Mulai menulis') : t('Watch', 'Tonton')}
      </Button>
    </div>
  );
});
