import type { ReactNode } from 'react';

import { AnswerOptionTile } from '../../../core/design/components/answer-option-tile';
import { StudySheet } from '../../../core/design/components/study-sheet';
import type { AnswerOptionState } from '../../../core/models/design';
import { listOrEmpty, mapOrEmpty, textOrNull } from '../../../core/records/json/values';
import { isJapanese } from '../../../core/text/kana';
import { useText } from '../../../core/text/language';
import type { VersusQuestion } from '../live/wire';
import { FragmentOrderQuestion } from './fragment-order-question';
import { KanaBlitzQuestion } from './kana-blitz-question';
import { VersusQuestionPrompt } from './question-prompt';
import { QuestionSheet } from './question-sheet';
import { UnshowableQuestionNotice } from './unshowable-question-notice';

import styles from './match.module.css';

export interface VersusQuestionProps {
  readonly question: VersusQuestion;
  readonly answered: boolean;
  /** The answer is on its way: another one would be lost. */
  readonly pending?: boolean;
  /** What was answered: the place of a choice, a text, or a sentence in its pieces. */
  readonly given?: unknown;
  /** Null until it is known. */
  readonly correct: boolean | null;
  /** What became of the last answer; else the instruction stands there. */
  readonly feedback?: ReactNode;
  /** Time runs out. */
  readonly isUrgent?: boolean;
  /** Where no other question follows by itself, an answer needs no button to be kept. */
  readonly isKeptAtOnce?: boolean;
  readonly onAnswer: (answer: unknown) => void;
}

/** A question of any mode. Give it a `key` for each, so that nothing of the last one stays. */
export function VersusQuestionView(props: VersusQuestionProps) {
  switch (props.question.type) {
    case 'kana_blitz':
      return <KanaBlitzQuestion {...props} />;
    case 'sentence_builder':
      return <FragmentOrderQuestion {...props} />;
    case 'reading_sprint':
      return <ReadingSprintPassage question={props.question} />;
    default:
      return <MultipleChoiceQuestion {...props} />;
  }
}

function MultipleChoiceQuestion(props: VersusQuestionProps) {
  const { question, answered, given, correct, onAnswer } = props;
  const t = useText();
  const choices = listOrEmpty(question.choices);
  const notes = listOrEmpty(question.choiceSubtext);
  if (choices.length === 0) return <UnshowableQuestionNotice />;
  return (
    <>
      <QuestionSheet {...props}>
        <VersusQuestionPrompt question={question} />
      </QuestionSheet>
      <fieldset className={styles.choices} aria-label={t('Answer choices', 'Pilihan jawaban')}>
        {choices.map(textOrNull).map((choice, index) => (
          <AnswerOptionTile
            key={index}
            index={index}
            lang={isJapanese(choice ?? '') ? 'ja' : undefined}
            state={choiceMark({ isSelected: index === given, answered, correct })}
            caption={textOrNull(notes[index]) ?? undefined}
            onTap={answered ? undefined : () => onAnswer(index)}
          >
            <span className={styles.choice}>{choice}</span>
          </AnswerOptionTile>
        ))}
      </fieldset>
    </>
  );
}

function choiceMark({
  isSelected,
  answered,
  correct,
}: {
  isSelected: boolean;
  answered: boolean;
  correct: boolean | null;
}): AnswerOptionState {
  if (!answered) return isSelected ? 'selected' : 'idle';
  if (!isSelected) return 'dimmed';
  return correct ? 'correct' : 'wrong';
}

/** To read until time is up. */
function ReadingSprintPassage({ question }: { question: VersusQuestion }) {
  return (
    <StudySheet>
      <article className={styles.passage}>
        <h2>{textOrNull(question.title)}</h2>
        {listOrEmpty(question.paragraphs).map((paragraph, index) => (
          <p key={index} lang="ja">
            {listOrEmpty(mapOrEmpty(paragraph).tokens)
              .map((token) => textOrNull(mapOrEmpty(token).text) ?? '')
              .join('')}
          </p>
        ))}
      </article>
    </StudySheet>
  );
}
