import { Pill } from '../../../core/design/components/badges';
import { ChoiceTile, ChoiceTiles } from '../../../core/design/components/choice-tile';
import { PracticeSquares } from '../../../core/design/components/practice-squares';
import { counted } from '../../../core/text/format';
import { useText } from '../../../core/text/language';
import type { LessonBlockOf } from '../data/lesson-block';
import type { LessonBlockContext } from './lesson-block-context';

import styles from './kanji-card.module.css';

type KanjiCard = LessonBlockOf<'KanjiCardBlock'>['cards'][number];
type KanjiReading = KanjiCard['yomi'][number];

/** What there is to know about one kanji. */
export function KanjiCardBody({ card, context }: { card: KanjiCard; context: LessonBlockContext }) {
  const t = useText();
  const { char, meaning, strokes, story, yomi } = card;
  return (
    <div className={styles.body}>
      <div className={styles.about}>
        <PracticeSquares text={char} size={72} side={112} />
        <div>
          <p className={styles.meaning}>{meaning}</p>
          {strokes !== null && (
            <Pill tone="muted">{t(counted(strokes, 'stroke'), `${strokes} goresan`)}</Pill>
          )}
          {story && <p className={styles.story}>{story}</p>}
        </div>
      </div>
      <KanjiReadingsRow
        glyph="音"
        label={t("On'yomi", 'Onyomi')}
        readings={yomi.filter(({ isOn }) => isOn)}
        context={context}
      />
      <KanjiReadingsRow
        glyph="訓"
        label={t("Kun'yomi", 'Kunyomi')}
        readings={yomi.filter(({ isOn }) => !isOn)}
        context={context}
      />
    </div>
  );
}

function KanjiReadingsRow({
  glyph,
  label,
  readings,
  context,
}: {
  glyph: string;
  label: string;
  readings: readonly KanjiReading[];
  context: LessonBlockContext;
}) {
  const t = useText();
  if (readings.length === 0) return null;
  return (
    <section>
      <h3 className={styles.kind}>
        <span lang="ja" aria-hidden="true">
          {glyph}
        </span>
        {label}
      </h3>
      <ChoiceTiles label={label}>
        {readings.map((reading, index) => (
          <ChoiceTile
            key={index}
            quiet={reading.rare}
            caption={<ReadingRemark of={reading} />}
            label={t(
              `Listen to ${spokenReadingText(reading)}`,
              `Dengarkan ${spokenReadingText(reading)}`,
            )}
            onTap={() => void context.audio.speakLessonText(spokenReadingText(reading))}
          >
            <span lang="ja">
              {reading.kana}
              <span className={styles.okurigana}>{reading.okurigana}</span>
            </span>
          </ChoiceTile>
        ))}
      </ChoiceTiles>
    </section>
  );
}

function ReadingRemark({ of: { rare, variantOf } }: { of: KanjiReading }) {
  const t = useText();
  if (rare) return t('rarely used', 'jarang dipakai');
  return variantOf && t(`a sound change of ${variantOf}`, `perubahan bunyi dari ${variantOf}`);
}

/** Without the marks that say where the rest of a word goes. */
export const spokenReadingText = ({
  kana,
  okurigana,
}: Pick<KanjiReading, 'kana' | 'okurigana'>): string =>
  kana.replace(/[～〜~‐-]/g, '') + (okurigana ?? '');
