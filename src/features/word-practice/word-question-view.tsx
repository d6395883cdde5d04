/*
 * Draws the current question on a sheet, with a typed field for readings and a group of choices
 * for everything else. All that is shown derives from the practice state, and a picked choice goes
 * back through the controller, whose new state then brings the verdict. The sheet is keyed by the
 * showing, so a repeated question starts with fresh components. Prompt and choices both depend on
 * the mode, which decides what is Japanese and what may be read aloud or annotated.
 */
import { useId } from 'react';

import { AnswerChoiceGroup } from '../../core/design/components/answer-choice-group';
import { Pill } from '../../core/design/components/badges';
import { QuestionScope } from '../../core/design/components/furigana';
import { FuriganaScope } from '../../core/design/components/furigana-scope';
import { StudySheet } from '../../core/design/components/study-sheet';
import { replayIcon } from '../../core/design/icons/catalogue';
import { TrackingLostNotice } from '../../core/practice/tracking-lost-notice';
import { containsKanji } from '../../core/text/kana';
import { useText } from '../../core/text/language';
import type { WordChoiceQuestion } from './data/practice-question';
import { ReadingAnswerField } from './reading-answer-field';
import type { TypedReading } from './typed-reading';
import type { WordPracticeController } from './word-practice-controller';
import {
  canAnswer,
  currentQuestion,
  isFirstShowing,
  revealedChoiceFor,
  showingKey,
  type WordPracticeState,
} from './word-practice-state';
import { ListeningPrompt, WordPrompt } from './word-prompt';

import styles from './word-practice.module.css';

interface QuestionProps {
  readonly state: WordPracticeState;
  readonly practice: WordPracticeController;
  readonly typed: TypedReading;
}

/** The question that is asked now, and what became of its answer. */
export function WordQuestionView({ state, practice, typed }: QuestionProps) {
  // Has to stand before the early return, as hooks must run in the same order on every render. The
  // id ties the answer field to the prompt that describes it.
  const asked = useId();
  const question = currentQuestion(state);
  if (!question) return null;
  // A replay counts for nobody but the learner, and in an ordinary round only the first showing of
  // a question counts.
  const isUnscored = state.isReplay || !isFirstShowing(state);
  // The question on show is in neither list, so the last one leaves 0. A repeat that is still to
  // come counts as one more.
  const left = state.queue.pending.length + state.queue.repeats.length;
  const sheet = {
    paper: 'ring',
    left,
    head: isUnscored && <UnscoredBadge isReplay={state.isReplay} />,
  } as const;
  // The key changes with each attempt, even for the same question. Without that, a listening
  // prompt that comes back would stay mounted and not play by itself again.
  return (
    <div className={styles.question}>
      {state.trackingLost && <TrackingLostNotice />}
      {question.is === 'WordReadingQuestion' ? (
        <StudySheet
          key={showingKey(state)}
          {...sheet}
          foot={<ReadingAnswerField state={state} typed={typed} describedBy={asked} />}
        >
          <div id={asked} className={styles.asked}>
            <WordPrompt text={question.prompt} />
            <p className={styles.hint}>{question.meaningHint}</p>
          </div>
        </StudySheet>
      ) : (
        <StudySheet
          key={showingKey(state)}
          {...sheet}
          foot={<Choices question={question} state={state} practice={practice} />}
        >
          <QuestionScope isAnswered={state.showingCorrect !== null}>
            <WordPracticePrompt question={question} />
          </QuestionScope>
        </StudySheet>
      )}
    </div>
  );
}

/**
 * In a replay its own wording wins, even where the question is also a repeat.
 */
function UnscoredBadge({ isReplay }: { isReplay: boolean }) {
  const t = useText();
  return (
    <Pill icon={replayIcon}>
      {isReplay ? t('Unscored replay', 'Tanpa skor') : t('Unscored retry', 'Soal ulang tanpa skor')}
    </Pill>
  );
}

function WordPracticePrompt({ question }: { question: WordChoiceQuestion }) {
  const { mode, prompt, promptKana, audioText } = question;
  // The spoken text may differ from the written prompt, which steps in only where there is none.
  if (mode === 'listening') return <ListeningPrompt text={audioText ?? prompt} />;
  // Here the prompt is a meaning and the choices are the words, so it is plain text without
  // squares or reading.
  if (mode === 'word') return <p className={styles.meaning}>{prompt}</p>;
  return <WordPrompt text={prompt} reading={promptKana} />;
}

function Choices({
  question,
  state,
  practice,
}: {
  question: WordChoiceQuestion;
  state: WordPracticeState;
  practice: WordPracticeController;
}) {
  const t = useText();
  const { picked, showingCorrect, isChecking } = state;
  const isJapanese = question.mode !== 'meaning';
  const choices = question.choices.map((label, value) => {
    // A reading is given only where there is kanji to read. The list may be shorter than the
    // choices, and a missing, null or empty entry ends up as null below.
    const kana = isJapanese && containsKanji(label) && question.choiceKana[value];
    const caption = question.choiceSubtext[value];
    return { value, label, isJapanese, reading: kana || null, caption };
  });
  // The right choice is handed over only after the verdict. `picked` can also hold a typed
  // reading, hence the test for a number. `canAnswer` turns away a press during a check or after
  // the verdict.
  const group = (
    <AnswerChoiceGroup<number>
      label={t('Answer choices', 'Pilihan jawaban')}
      size={isJapanese ? 'large' : 'base'}
      choices={choices}
      selected={typeof picked === 'number' ? picked : null}
      correct={showingCorrect === null ? null : revealedChoiceFor(state)}
      revealed={showingCorrect !== null}
      pending={isChecking}
      isOnlyQuestion
      onSelect={(index) => canAnswer(state) && void practice.answerChoice(index)}
    />
  );
  if (question.mode !== 'listening') return group;
  return <FuriganaScope preference="off">{group}</FuriganaScope>; // else they say what is heard
}
