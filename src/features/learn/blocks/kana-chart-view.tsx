import { useState } from 'react';

import { Card } from '../../../core/design/components/card';
import { ChoiceTile } from '../../../core/design/components/choice-tile';
import { volumeUpIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { WrittenCharacter } from '../../../core/strokes/written-character';
import { kanaRows } from '../../../core/text/kana-chart';
import { kanaPoolFor, type KanaEntry } from '../../../core/text/kana-table';
import { useText } from '../../../core/text/language';
import type { LessonBlockViewProps } from './lesson-block-context';

import styles from './script-blocks.module.css';

/**
 * The kana that a lesson is about: one of them is written large, and all stand below it, row by row. A
 * press plays one and makes it the large one.
 */
export function KanaChartView({ block, context }: LessonBlockViewProps<'KanaChartBlock'>) {
  const t = useText();
  const { chart, showRomaji, highlight } = block;
  const pool = kanaPoolFor(chart);
  const [chosen = pool[0], choose] = useState<KanaEntry>();
  if (!chosen) return null;
  const tap = (entry: KanaEntry) => ({
    label: t(`Play ${entry.kana}`, `Putar pelafalan ${entry.kana}`),
    onTap: () => {
      choose(entry);
      void context.audio.speakLessonText(entry.kana);
    },
  });
  const rows = kanaRows(pool);
  return (
    <div className={styles.chart}>
      <Card paper {...tap(chosen)}>
        <LargeKana entry={chosen} showRomaji={showRomaji} />
      </Card>
      <div className={styles.rows}>
        {rows.map(([name, row]) => (
          <section key={name}>
            <h3 lang="ja" className={rows.length > 1 ? styles.rowLabel : 'visually-hidden'}>
              {name}
            </h3>
            <div className={styles.cells}>
              {row.map((entry, index) => (
                <ChoiceTile
                  key={index}
                  selected={entry === chosen}
                  quiet={highlight.includes(entry.kana) && entry !== chosen}
                  caption={showRomaji && entry.romaji}
                  {...tap(entry)}
                >
                  <span lang="ja" className={styles.kana}>
                    {entry.kana}
                  </span>
                </ChoiceTile>
              ))}
            </div>
          </section>
        ))}
      </div>
    </div>
  );
}

const LargeKana = ({
  entry: { kana, romaji, row },
  showRomaji,
}: {
  entry: KanaEntry;
  showRomaji: boolean;
}) => (
  <span className={styles.large}>
    <span lang="ja" className={styles.largeRow}>
      {row}
    </span>
    <span className={styles.squares}>
      {Array.from(kana, (character, place) => (
        <WrittenCharacter key={place} character={character} side={kana.length > 1 ? 136 : 192} />
      ))}
    </span>
    <span className={styles.sound}>
      <Icon of={volumeUpIcon} size={20} />
      {showRomaji && romaji}
    </span>
  </span>
);
