/*
 * Presents a finished check: the learner's answer with its words marked, then the shared verdict
 * panel filled with notes, metrics and the comparison with the attempt before. Marks and metrics
 * come from the check alone, while the comparison needs the editor state, where the controller put
 * the previous score and text. The metric cards and the style note draw nothing when they have no
 * data, so they are placed here without a test.
 */
import { Fragment, type ReactNode } from 'react';

import { Pill } from '../../../core/design/components/badges';
import { Card, SurfaceCard } from '../../../core/design/components/card';
import { CardHeader } from '../../../core/design/components/card-header';
import { Note } from '../../../core/design/components/note';
import { ProgressBar } from '../../../core/design/components/progress-bar';
import { percentFromFraction } from '../../../core/design/components/score';
import { graphicEqIcon, translateIcon, wandStarsIcon } from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import { Legend } from '../../../core/practice/text/legend';
import { TextVerdictPanel } from '../../../core/practice/text/text-verdict';
import { counted } from '../../../core/text/format';
import { useText } from '../../../core/text/language';
import { BestSoFar } from '../best-so-far';
import type { TranslationAnswerToken, TranslationCheckResult } from '../data/translation';
import { AttemptComparisonCard } from './attempt-comparison-card';
import { scoreDeltaPoints, type TranslationEditorState } from './editor-state';

import styles from './editor.module.css';

/** The learner's own words with their marks, then how well they did. */
export function TranslationResultPanel({
  check,
  state,
  actions,
  onRetry,
}: {
  /**
   * The same check as in the state, passed separately because the screen has already ruled out
   * null.
   */
  check: TranslationCheckResult;
  state: TranslationEditorState;
  /**
   * The screen passes the way to the reference here, and the verdict panel places it.
   */
  actions: ReactNode;
  onRetry: () => void;
}) {
  const t = useText();
  // Null if there was no earlier score, and then the comparison is left out. Zero is a result of
  // its own, which is why the test below is for null.
  const delta = scoreDeltaPoints(state);
  return (
    <>
      <AnswerComparison check={check} />
      <TextVerdictPanel
        verdict={check}
        details={<ScoreNotes check={check} />}
        actions={actions}
        onRetry={onRetry}
      >
        <div className={styles.details}>
          <CasualStyleNote check={check} />
          <div className={styles.metrics}>
            <MetricCard
              icon={graphicEqIcon}
              label={t('Phonetic match', 'Kecocokan fonetik')}
              value={check.phoneticScore}
            />
            <MetricCard
              icon={translateIcon}
              label={t('Kanji coverage', 'Cakupan kanji')}
              value={check.kanjiCoverage}
            />
          </div>
          {delta !== null && <AttemptComparisonCard delta={delta} previous={state.previousText} />}
        </div>
      </TextVerdictPanel>
    </>
  );
}

/**
 * Tokens keep their order, and a blank is added only where isApart asks for one: between 'watashi'
 * and 'wa', but not between 私 and は, nor between 'desu' and a full stop. The first token of a
 * paragraph has none before it, so isApart gets undefined and treats it as empty text.
 */
function AnswerComparison({ check: { userParagraphs } }: { check: TranslationCheckResult }) {
  const t = useText();
  // Punctuation is left out of the count but is still drawn below: 私, は, 学生 and 。 count as 3
  // words. The paragraphs are counted together.
  const words = userParagraphs.flatMap(({ tokens }) => tokens.filter((one) => !one.isPunctuation));
  const count = words.length;
  return (
    <SurfaceCard>
      <CardHeader title={t('Your answer', 'Jawabanmu')} caption="訳文" />
      <p className={styles.caption}>
        {t(
          `${counted(count, 'word')} compared with the reference`,
          `${count} kata dibandingkan dengan referensi`,
        )}
      </p>
      <div className={styles.answer} lang="ja">
        {userParagraphs.map(({ tokens }, index) => (
          <p key={index}>
            {tokens.map((token, place) => (
              <Fragment key={place}>
                {isApart(tokens[place - 1], token) && ' '}
                <AnswerTokenView {...token} />
              </Fragment>
            ))}
          </p>
        ))}
      </div>
      <Legend
        of={[
          {
            mark: <span className={styles.match} />,
            means: t('Matches the reference', 'Cocok dengan referensi'),
          },
          {
            mark: <span className={styles.other} />,
            means: t('Different in the reference', 'Berbeda di referensi'),
          },
        ]}
      />
    </SurfaceCard>
  );
}

/** The words come without the blanks between them, which romaji cannot be read without. */
const isApart = (before: TranslationAnswerToken | undefined, { text }: TranslationAnswerToken) =>
  /[\p{Script=Latin}.,!?]$/u.test(before?.text ?? '') && /^\p{Script=Latin}/u.test(text);

function AnswerTokenView({ text, correct, isPunctuation }: TranslationAnswerToken) {
  const t = useText();
  // Tested before correct, so that a comma or full stop carries no mark even where correct is
  // false.
  if (isPunctuation) return text;
  if (correct) return <span className={styles.match}>{text}</span>;
  // Styling alone says nothing to a screen reader, so a differing word carries hidden text.
  // Matching words have none, and hearing nothing after a word means that it matches.
  return (
    <span className={styles.other}>
      {text}
      <span className="visually-hidden">
        {t(', different in the reference', ', berbeda di referensi')}
      </span>
    </span>
  );
}

/**
 * The pill for a new best needs a reference that was not seen before; after a reveal even a higher
 * score goes without it, in line with the frozen XP.
 */
function ScoreNotes({ check }: { check: TranslationCheckResult }) {
  const t = useText();
  return (
    <>
      <BestSoFar of={check}>
        {check.isNewBest && !check.referenceSeen && (
          <Pill tone="spark" icon={wandStarsIcon}>
            {t('New best', 'Rekor baru')}
          </Pill>
        )}
      </BestSoFar>
      <p className={styles.caption}>
        {t(
          'This score compares your wording with one reference translation.',
          'Skor ini membandingkan pilihan katamu dengan satu terjemahan referensi.',
        )}
      </p>
    </>
  );
}

/** Right, but only among friends: the polite form is not forgotten. */
function CasualStyleNote({ check: { politeForms } }: { check: TranslationCheckResult }) {
  const t = useText();
  // An empty list means there is nothing to point out, and the note is left out whole.
  if (politeForms.length === 0) return null;
  // The forms are joined with nothing between them, as Japanese is written: 学生 and です become 学生です.
  return (
    <Note>
      {t('Casual style, for friends. To others:', 'Gaya santai, untuk teman. Kepada orang lain:')}{' '}
      <span lang="ja">{politeForms.join('')}</span>
    </Note>
  );
}

/**
 * Shows one value twice, as a figure and as a bar. Both take it as it comes, and the figure goes
 * through percentFromFraction, so it has to be a fraction such as 0.5 and not 50.
 */
function MetricCard({
  icon,
  label,
  value,
}: {
  icon: IconSource;
  label: string;
  value: number | null;
}) {
  // Only null leaves out the card. A value of 0 is a real score and is shown as such, which a test
  // for a falsy value would prevent.
  if (value === null) return null;
  return (
    <Card>
      <p className={styles.metric}>
        <Icon of={icon} size={18} />
        <span className={styles.metricLabel}>{label}</span>
        <strong>{percentFromFraction(value)}%</strong>
      </p>
      <ProgressBar value={value} label={label} />
    </Card>
  );
}
