/*
 * Draws the choices made before a quiz: how many questions, which types, and the start button. The
 * component keeps no state of its own. What is selected comes from `state`, what the level offers
 * comes from `meta`, and taps go to the controller, whose changed state comes back as new props.
 * `QuestionTypes` receives the same three props and draws the part with the types. Notes appear
 * for a level that is not curated and for one with no questions available.
 */
import { Button } from '../../core/design/components/button';
import { FilterPill } from '../../core/design/components/level-filter';
import { Note } from '../../core/design/components/note';
import { formatCount } from '../../core/text/format';
import { both, useText, useUiLocale, type Both } from '../../core/text/language';
import type { QuizQuestionType } from './data/quiz-question';
import type { QuizMeta } from './data/quiz-results';
import type { QuizController } from './quiz-controller';
import { availableQuestionCount, canStartQuiz, type QuizState } from './quiz-state';

import styles from './quiz.module.css';

/**
 * Sizes above the level's `maxPerSession` are not shown: with a limit of 15 only 5 and 10 remain.
 * With a limit below 5 the row is empty.
 */
const counts = [5, 10, 20, 30];

/**
 * Sets the order of the pills and their labels in English and Indonesian. `unknown` is left out,
 * as it cannot be asked for. Because this is a list and not a record over the types, the compiler
 * does not notice a missing type: a new one has to be added by hand.
 */
const selectableQuizTypes: readonly (readonly [QuizQuestionType, Both])[] = [
  ['sentenceOrder', both('Sentence order', 'Susun kalimat')],
  ['particle', both('Particles', 'Partikel')],
  ['wordForm', both('Word forms', 'Bentuk kata')],
  ['conversation', both('Conversation', 'Percakapan')],
  ['vocabSimilarity', both('Vocabulary similarity', 'Kemiripan kosakata')],
  ['kanjiReading', both('Kanji reading', 'Bacaan kanji')],
  ['vocabMatch', both('Vocabulary match', 'Padanan kosakata')],
];

/** How many questions, and of which types. */
export function QuizOptions(props: { state: QuizState; meta: QuizMeta; quiz: QuizController }) {
  const { state, meta, quiz } = props;
  // `t` takes the English text and then the Indonesian one, or a pair made by `both`.
  const t = useText();
  // Decides only about the hint to pick another level. Whether the button works is up to
  // `canStartQuiz`, which looks at the whole state.
  const available = availableQuestionCount(state);
  return (
    <>
      <fieldset>
        <legend className={styles.label}>
          {t('Questions per session', 'Jumlah soal per sesi')}
        </legend>
        <div className={styles.pills}>
          {counts
            .filter((count) => count <= meta.maxPerSession)
            .map((count) => (
              <FilterPill
                key={count}
                label={String(count)}
                selected={count === state.requestedCount}
                onTap={() => quiz.setQuizCount(count)}
              />
            ))}
        </div>
      </fieldset>
      <QuestionTypes {...props} />
      <div className={styles.start}>
        {!meta.curated && (
          <Note>
            {t(
              'N5 and N4 have been through a quality pass. This level has not yet, so a few questions may use vocabulary beyond it. Tell us if one looks wrong.',
              'N5 dan N4 sudah lewat penyaringan mutu. Level ini belum, jadi ada soal yang mungkin memakai kosakata di luar levelnya. Kabari kami kalau menemukan yang janggal.',
            )}
          </Note>
        )}
        {available === 0 && (
          <p className={styles.text}>
            {t(
              'Pick another level above to start a quiz.',
              'Pilih level lain di atas untuk memulai kuis.',
            )}
          </p>
        )}
        <Button wide disabled={!canStartQuiz(state)} onTap={() => void quiz.startQuiz()}>
          {t('Start quiz', 'Mulai kuis')}
        </Button>
      </div>
    </>
  );
}

/**
 * The pills show the count of each type by itself, while the line below them shows the figure that
 * `availableQuestionCount` works out from the state.
 */
function QuestionTypes({
  state,
  meta,
  quiz,
}: {
  state: QuizState;
  meta: QuizMeta;
  quiz: QuizController;
}) {
  const t = useText();
  // `useUiLocale` is a hook although it stands inside an argument, so this line has to run on each
  // render and cannot move behind a condition.
  const available = formatCount(availableQuestionCount(state), useUiLocale());
  return (
    <fieldset>
      <legend className={styles.label}>{t('Question types', 'Jenis soal')}</legend>
      <p className={styles.caption}>
        {t(
          'Pick the types to practice. Leave them all unselected to mix every type.',
          'Pilih jenis yang ingin kamu latih, atau biarkan kosong untuk mengerjakan semuanya.',
        )}
      </p>
      <div className={styles.pills}>
        {selectableQuizTypes.map(([type, label]) => {
          // A type that the level does not list counts as 0. With 0 and not selected the pill is
          // disabled; with 0 but still selected it stays enabled until it is tapped off.
          const count = meta.types.find((one) => one.type === type)?.count ?? 0;
          // Taken from the state and not from `meta`, so a choice survives a change of level.
          const selected = state.types.has(type);
          return (
            <FilterPill
              key={type}
              label={t(label)}
              count={count}
              selected={selected}
              enabled={count > 0 || selected} // chosen at another level, it can still be taken back
              onTap={() => quiz.toggleQuizType(type)}
            />
          );
        })}
      </div>
      <p className={styles.text} aria-live="polite">
        {t(`${available} questions available`, `${available} soal tersedia`)}
      </p>
    </fieldset>
  );
}
