import { isKanaWord } from '../../text/kana';
import { alignReading, loneWord } from '../../text/ruby';
import { answerOptionStateFor } from './answer-option-state';
import { AnswerOptionTile, type AnswerOptionSize } from './answer-option-tile';
import { classes } from './classes';
import { QuestionScope, useReadings } from './furigana';
import { ComesIntoSight } from './in-sight';
import { JpText } from './jp-text';

import styles from './answers.module.css';

export interface AnswerChoice<T> {
  readonly value: T;
  readonly label: string;
  readonly isJapanese?: boolean;
  /** Kana above a Japanese label, or above each kanji of a sentence. */
  readonly reading?: string | null;
  /** A small line below it. */
  readonly caption?: string | null | undefined;
}

/** The answers to a question, one below the other or two by two. */
export function AnswerChoiceGroup<T extends string | number>({
  choices,
  selected,
  correct,
  revealed = false,
  pending = false,
  size = 'base',
  columns = 1,
  isOnlyQuestion = false,
  label,
  describedBy,
  onSelect,
}: {
  choices: readonly AnswerChoice<T>[];
  selected?: T | null;
  correct?: T | null;
  revealed?: boolean;
  pending?: boolean;
  size?: AnswerOptionSize;
  /** Two for answers of a few letters. */
  columns?: 1 | 2;
  /** Of its page, which then goes to the right answer after a wrong one. */
  isOnlyQuestion?: boolean;
  /** What the group is called when it is read aloud. */
  label?: string;
  /** The id of its question, where the page has several. */
  describedBy?: string;
  onSelect: (value: T) => void;
}) {
  const areShort = choices.every((choice) => choice.label.length <= 2 && !choice.caption);
  const layout = columns === 2 ? styles.pairs : areShort && styles.short;
  return (
    <fieldset
      className={classes(styles.choices, layout)}
      aria-label={label}
      aria-describedby={describedBy}
    >
      {choices.map((choice, index) => {
        const { value, caption } = choice;
        const state = answerOptionStateFor({ value, chosen: selected, correct, revealed, pending });
        const content = <AnswerChoiceContent choice={choice} />;
        return (
          <AnswerOptionTile
            key={value}
            index={index}
            size={size}
            caption={caption ?? undefined}
            lang={choice.isJapanese ? 'ja' : undefined}
            state={state}
            onTap={() => onSelect(value)}
          >
            <QuestionScope isAnswered={revealed}>
              {isOnlyQuestion && state === 'missed' ? (
                <ComesIntoSight>
                  <span>{content}</span>
                </ComesIntoSight>
              ) : (
                content
              )}
            </QuestionScope>
          </AnswerOptionTile>
        );
      })}
    </fieldset>
  );
}

function AnswerChoiceContent({ choice }: { choice: AnswerChoice<string | number> }) {
  const { look, hiding } = useReadings(loneWord);
  if (!choice.isJapanese) return choice.label;
  if (choice.reading && !isKanaWord(choice.reading)) {
    const segments = alignReading(choice.label, choice.reading);
    return <JpText segments={segments} slot="carrier" size={18} color="inherit" />;
  }
  return (
    <span lang="ja" className={classes(styles.japanese, hiding, look === 'kept' && styles.alone)}>
      {choice.reading && <span data-reading={choice.reading} />}
      {choice.label}
    </span>
  );
}
