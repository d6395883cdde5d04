import { useState, type ReactNode } from 'react';

import { Button } from '../../../core/design/components/button';
import { ChoiceTile, ChoiceTiles } from '../../../core/design/components/choice-tile';
import { classes } from '../../../core/design/components/classes';
import { Pressable } from '../../../core/design/components/pressable';
import { ProgressBar } from '../../../core/design/components/progress-bar';
import { StudySheet } from '../../../core/design/components/study-sheet';
import { visibilityIcon } from '../../../core/design/icons/catalogue';
import { containsKanji } from '../../../core/text/kana';
import { both, useText } from '../../../core/text/language';
import type { ReadingDrillTier } from '../data/script-blocks';
import type { LessonAudioHandle } from './lesson-block-context';
import { WordSound } from './word-sound';
import { WorksheetRow, writtenOf, type ReadingDrillItem } from './worksheet-row';

import styles from './reading-drill.module.css';

/** One word of the worksheet, before and after its answer. What changes is read aloud. */
export function ReadingDrillWord({
  item,
  hasKanji,
  head,
  audio,
  onMark,
}: {
  item: ReadingDrillItem;
  /** Some word of the worksheet has: the readings of its kanji need room. */
  hasKanji: boolean;
  head: ReactNode;
  audio: LessonAudioHandle;
  onMark: (isKnown: boolean) => void;
}) {
  const t = useText();
  const [revealed, reveal] = useState(false);
  const [meaningShown, showMeaning] = useState(false);
  const mark = (isKnown: boolean) => {
    reveal(false);
    showMeaning(false);
    onMark(isKnown);
  };
  return (
    <div className={styles.word}>
      <StudySheet
        head={head}
        foot={
          revealed ? (
            <div className={styles.marks}>
              <Button look="line" onTap={() => mark(false)}>
                {t('Not yet', 'Belum tahu')}
              </Button>
              <Button look="tonal" onTap={() => mark(true)}>
                {t('I knew it', 'Sudah tahu')}
              </Button>
            </div>
          ) : (
            <Button look="tonal" wide icon={visibilityIcon} onTap={() => reveal(true)}>
              {t('Show answer', 'Lihat jawaban')}
            </Button>
          )
        }
      >
        <WorksheetRow item={item} revealed={revealed} size={36} face="teach" />
        <div aria-live="polite" className={classes(styles.answer, hasKanji && styles.withKanji)}>
          {revealed ? (
            <>
              <Sound item={item} audio={audio} />
              <p>{item.meaning}</p>
              <SegmentReadings item={item} />
            </>
          ) : (
            <Button look="plain" onTap={() => showMeaning(!meaningShown)}>
              {meaningShown ? item.meaning : t('Show meaning', 'Lihat arti')}
            </Button>
          )}
        </div>
      </StudySheet>
    </div>
  );
}

function Sound({ item, audio }: { item: ReadingDrillItem; audio: LessonAudioHandle }) {
  const t = useText();
  const { word, reading } = writtenOf(item);
  return (
    <Pressable
      className={styles.sound}
      aria-label={t(`Play ${word}`, `Putar pelafalan ${word}`)}
      onTap={() => void audio.speakLessonText(reading)}
    >
      <WordSound word={word} kana={reading} />
    </Pressable>
  );
}

/** What each kanji of the word sounds like here. */
function SegmentReadings({ item }: { item: ReadingDrillItem }) {
  const t = useText();
  const segments = item.segments.filter(({ jp }) => containsKanji(jp));
  if (segments.length === 0) return null;
  return (
    <ChoiceTiles>
      {segments.map(({ jp, kana, carrier, special }, index) => (
        <ChoiceTile
          key={index}
          quiet={carrier}
          caption={
            carrier
              ? t('not taught yet', 'belum diajarkan')
              : special && t('a reading for the whole word', 'bacaan untuk seluruh kata')
          }
        >
          <span lang="ja" className={styles.segment}>
            <span>{jp}</span> {kana ?? jp}
          </span>
        </ChoiceTile>
      ))}
    </ChoiceTiles>
  );
}

const tiers = {
  single: both('Kanji on its own', 'Kanji tunggal'),
  compound: both('Compound', 'Kata gabungan'),
  bonus: both('Bonus', 'Kata bonus'),
};

export function WorksheetProgress({
  tier,
  index,
  count,
}: {
  tier: ReadingDrillTier;
  index: number;
  count: number;
}) {
  const t = useText();
  return (
    <div className={styles.progress}>
      <p>
        <span>{t(tiers[tier])}</span>
        <span>{t(`Number ${index + 1} of ${count}`, `Nomor ${index + 1} dari ${count}`)}</span>
      </p>
      <ProgressBar value={index / count} size="tile" label={t('Progress', 'Progres')} />
    </div>
  );
}
