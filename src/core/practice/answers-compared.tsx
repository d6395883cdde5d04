import { GivenAnswerTile } from '../design/components/answer-option-tile';
import { JpText } from '../design/components/jp-text';
import { MixedText } from '../design/components/mixed-text';
import { useText } from '../text/language';
import type { RubySegment } from '../text/ruby';

import styles from './answers-compared.module.css';

/** Japanese with its readings, or any text. */
export type ComparedAnswer = readonly RubySegment[] | string;

/** What the learner answered, and beside it what would have been right. */
export function AnswersCompared({
  given,
  right,
  isGraded = true,
}: {
  given: ComparedAnswer | null;
  right: ComparedAnswer | null;
  /** Else nobody says that the answer was wrong. */
  isGraded?: boolean;
}) {
  const t = useText();
  if (!given?.length && !right?.length) return null;
  return (
    <div className={styles.answers}>
      {!!given?.length && (
        <GivenAnswerTile state={isGraded ? 'wrong' : 'idle'}>
          <span className={styles.given}>{t('You answered', 'Jawabanmu')}</span>
          <Answer text={given} />
        </GivenAnswerTile>
      )}
      {!!right?.length && (
        <GivenAnswerTile state="missed">
          <Answer text={right} />
        </GivenAnswerTile>
      )}
    </div>
  );
}

const Answer = ({ text }: { text: ComparedAnswer }) =>
  typeof text === 'string' ? (
    <MixedText text={text} />
  ) : (
    <JpText segments={text} slot="carrier" color="inherit" />
  );
