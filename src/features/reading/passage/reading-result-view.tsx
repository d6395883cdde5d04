import { classes } from '../../../core/design/components/classes';
import { closeIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { TextVerdictPanel } from '../../../core/practice/text/text-verdict';
import { useText } from '../../../core/text/language';
import type { GradedToken, ReadingResult } from '../data/reading-results';

import styles from './passage.module.css';

/** How the reading was heard: the score, then each word. */
export function ReadingResultView({
  result,
  onRetry,
}: {
  result: ReadingResult;
  onRetry: () => void;
}) {
  const t = useText();
  return (
    <TextVerdictPanel
      verdict={result}
      correctCount={result.correctCount}
      totalCount={result.totalTokens}
      unit="word"
      className={styles.result}
      onRetry={onRetry}
    >
      {result.isNewBest && <p className={styles.newBest}>{t('New best', 'Rekor baru')}</p>}
      <WordBreakdown paragraphs={result.paragraphs} />
    </TextVerdictPanel>
  );
}

function WordBreakdown({ paragraphs }: Pick<ReadingResult, 'paragraphs'>) {
  const t = useText();
  return (
    <section className={styles.breakdown}>
      <h3 className={styles.title}>{t('Word-by-word breakdown', 'Rincian kata per kata')}</h3>
      <BreakdownLegend />
      {paragraphs.map((tokens, index) => (
        <p key={index} className={styles.words}>
          {tokens.map((token, place) => (
            <BreakdownToken key={place} {...token} />
          ))}
        </p>
      ))}
    </section>
  );
}

function BreakdownLegend() {
  const t = useText();
  return (
    <p className={styles.legend}>
      <span>
        <span className={classes(styles.swatch, styles.typed)} aria-hidden="true">
          <Icon of={closeIcon} size={12} />
        </span>
        {t('What you typed', 'Ketikanmu')}
      </span>
      <span>
        <span className={classes(styles.swatch, styles.right)} aria-hidden="true" />
        {t('The correct reading', 'Bacaan yang benar')}
      </span>
    </p>
  );
}

/** A right word is only there; a wrong one shows what it should have been. */
function BreakdownToken({ romaji, userInput, correct, isPunctuation }: GradedToken) {
  const t = useText();
  if (isPunctuation) return romaji && <span className={styles.mark}>{romaji}</span>;
  if (correct) return <span lang="ja-Latn">{romaji}</span>;
  const spoken = userInput
    ? t(
        `Typed ${userInput}, correct reading ${romaji}`,
        `Diketik ${userInput}, bacaan yang benar ${romaji}`,
      )
    : t(`Missing, correct reading ${romaji}`, `Terlewat, bacaan yang benar ${romaji}`);
  return (
    <span className={styles.missed}>
      <span className="visually-hidden">{spoken}</span>
      {userInput && (
        <span className={classes(styles.chip, styles.typed)} aria-hidden="true">
          <Icon of={closeIcon} size={12} />
          {userInput}
        </span>
      )}
      <span className={classes(styles.chip, styles.right)} aria-hidden="true">
        {romaji}
      </span>
    </span>
  );
}
