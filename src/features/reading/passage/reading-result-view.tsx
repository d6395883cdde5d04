import { classes } from '../../../core/design/components/classes';
import { closeIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { Legend } from '../../../core/practice/text/legend';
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
      <Legend
        of={[
          { mark: <WordChip is="typed" />, means: t('What you typed', 'Ketikanmu') },
          { mark: <WordChip is="right" />, means: t('The correct reading', 'Bacaan yang benar') },
        ]}
      />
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
      {userInput && <WordChip is="typed" word={userInput} />}
      <WordChip is="right" word={romaji} />
    </span>
  );
}

/** Without a word it stands for all of its kind. */
const WordChip = ({ is, word }: { is: 'typed' | 'right'; word?: string }) => (
  <span className={classes(word ? styles.chip : styles.swatch, styles[is])} aria-hidden="true">
    {is === 'typed' && <Icon of={closeIcon} size={12} />}
    {word}
  </span>
);
