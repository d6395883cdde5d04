import { LabelChip } from '../../../core/design/components/badges';
import { Card } from '../../../core/design/components/card';
import { JpText } from '../../../core/design/components/jp-text';
import { percentFromFraction } from '../../../core/design/components/score';
import { checkCircleIcon, chevronRightIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { both, useText, type Both } from '../../../core/text/language';
import type { PassageSummary, ReadingGenre } from '../data/passage';

import styles from './shelf.module.css';

const readingGenreLabel: Readonly<Record<ReadingGenre, Both | null>> = {
  dailyLife: both('Daily life', 'Kehidupan sehari-hari'),
  school: both('School', 'Sekolah'),
  work: both('Work', 'Pekerjaan'),
  travel: both('Travel', 'Perjalanan'),
  culture: both('Culture', 'Budaya'),
  story: both('Story', 'Cerita'),
  food: both('Food', 'Makanan'),
  nature: both('Nature', 'Alam'),
  opinion: both('Opinion', 'Opini'),
  history: both('History', 'Sejarah'),
  unknown: null,
};

/** A text on the shelf: what it is about, how it begins, how it was read. */
export function PassageCard({ passage, onOpen }: { passage: PassageSummary; onOpen: () => void }) {
  const t = useText();
  const { level, title, titleJa, preview } = passage;
  return (
    <Card onTap={onOpen}>
      <span className={styles.card}>
        {titleJa && (
          <JpText
            text={titleJa}
            slot="carrier"
            surface="passage"
            level={level}
            size={18}
            fontWeight={700}
            maxLines={2}
          />
        )}
        <span className={styles.title}>{title}</span>
        <PassageMetaRow {...passage} />
        {preview && (
          <span className={styles.preview} lang="ja">
            {preview}
          </span>
        )}
        <span className={styles.last}>
          <BestScoreLine {...passage} />
          <span className={styles.open}>
            {t('Read this', 'Baca ini')}
            <Icon of={chevronRightIcon} size={16} />
          </span>
        </span>
      </span>
    </Card>
  );
}

function PassageMetaRow({ level, genre, charCount }: PassageSummary) {
  const t = useText();
  const genreLabel = readingGenreLabel[genre];
  return (
    <span className={styles.meta}>
      <LabelChip level={level} />
      {genreLabel && <span>{t(genreLabel)}</span>}
      {charCount !== null && <span>{t(`${charCount} chars`, `${charCount} karakter`)}</span>}
    </span>
  );
}

function BestScoreLine({ bestScore, attemptCount }: PassageSummary) {
  const t = useText();
  if (bestScore === null || !attemptCount) {
    return <span className={styles.untried}>{t('Not attempted', 'Belum dicoba')}</span>;
  }
  const percent = percentFromFraction(bestScore);
  return (
    <span className={styles.best}>
      <Icon of={checkCircleIcon} size={16} />
      {t(`Best ${percent}%`, `Terbaik ${percent}%`)}
    </span>
  );
}
