import { LabelChip } from '../../../core/design/components/badges';
import { Button } from '../../../core/design/components/button';
import { SurfaceCard } from '../../../core/design/components/card';
import { classes } from '../../../core/design/components/classes';
import { editIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { SharedHero } from '../../../core/router/hero';
import { StrokeStrip } from '../../../core/strokes/stroke-order-page';
import { WrittenCharacter } from '../../../core/strokes/written-character';
import { counted, formatCount } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import type { KanjiInfo } from '../data/kanji-info';

import styles from './kanji-header-card.module.css';

/** The kanji itself: how it is written, what it means and how it is read. */
export const KanjiHeaderCard = ({ kanji }: { kanji: KanjiInfo }) => (
  <SurfaceCard>
    <div className={styles.card}>
      {kanji.jlptLevel && (
        <span className={styles.level}>
          <LabelChip level={kanji.jlptLevel} size="medium" />
        </span>
      )}
      <div className={styles.sides}>
        <div className={styles.writing}>
          <h1 tabIndex={-1}>
            <SharedHero pair="kanjiGlyph" id={kanji.char}>
              <WrittenCharacter character={kanji.char} side={184} />
            </SharedHero>
          </h1>
          <StrokeStrip character={kanji.char} count={kanji.strokes} />
        </div>
        <div className={styles.about}>
          <KanjiMeaning meaning={kanji.meanings.join(', ')} />
          <KanjiFigures kanji={kanji} />
          <KanjiReadings kanji={kanji} />
          <PracticeButton char={kanji.char} />
        </div>
      </div>
    </div>
  </SurfaceCard>
);

/** So many letters are read at a glance, and can be set large. */
const shortMeaning = 40;

function KanjiMeaning({ meaning }: { meaning: string }) {
  const t = useText();
  if (!meaning) return null;
  return (
    <dl className={classes(styles.meaning, meaning.length > shortMeaning && styles.long)}>
      <dt>{t('Meanings', 'Arti')}</dt>
      <dd>{meaning}</dd>
    </dl>
  );
}

function KanjiFigures({ kanji: { strokes, grade, freqRank } }: { kanji: KanjiInfo }) {
  const t = useText();
  const locale = useUiLocale();
  return (
    <p className={styles.figures}>
      <span>{t(counted(strokes, 'stroke'), `${strokes} goresan`)}</span>
      {grade !== null && <span>{t(`Grade ${grade}`, `Kelas ${grade}`)}</span>}
      {freqRank !== null && <span>{`${t('Freq', 'Frek')} #${formatCount(freqRank, locale)}`}</span>}
    </p>
  );
}

function KanjiReadings({ kanji: { onYomi, kunYomi, radicals } }: { kanji: KanjiInfo }) {
  const t = useText();
  const lines = [
    ["On'yomi", onYomi],
    ["Kun'yomi", kunYomi],
    [t('Radicals', 'Radikal'), radicals],
  ] as const;
  return (
    <dl className={styles.readings}>
      {lines
        .filter(([, values]) => values.length > 0)
        .map(([label, values]) => (
          <div key={label}>
            <dt>{label}</dt>
            {values.map((value) => (
              <dd key={value} lang="ja">
                {value}
              </dd>
            ))}
          </div>
        ))}
    </dl>
  );
}

function PracticeButton({ char }: { char: string }) {
  const t = useText();
  const router = useRouter();
  const practise = () => void router.push(to('/draw/practice', {}, { chars: char }));
  return (
    <Button wide icon={editIcon} onTap={practise}>
      {t('Practice writing', 'Latihan menulis')}
    </Button>
  );
}
