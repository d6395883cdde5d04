import { ChoiceTile } from '../../../core/design/components/choice-tile';
import { kanaRows } from '../../../core/text/kana-chart';
import { kanaPoolFor, type KanaEntry } from '../../../core/text/kana-table';
import { useText } from '../../../core/text/language';
import type { LessonBlockViewProps } from './lesson-block-context';

import styles from './script-blocks.module.css';

/** The kana that a lesson is about, row by row. A press plays one. */
export function KanaChartView({ block, context }: LessonBlockViewProps<'KanaChartBlock'>) {
  const rows = kanaRows(kanaPoolFor(block.chart));
  if (rows.length === 0) return null;
  return (
    <div className={styles.chart}>
      {rows.map(([row, entries]) => (
        <section key={row}>
          <h3 lang="ja" className={styles.rowLabel}>
            {row}
          </h3>
          <div className={styles.cells}>
            {entries.map((entry, index) => (
              <KanaChartCell
                key={index}
                entry={entry}
                showRomaji={block.showRomaji}
                highlighted={block.highlight.includes(entry.kana)}
                onTap={() => void context.audio.speakLessonText(entry.kana)}
              />
            ))}
          </div>
        </section>
      ))}
    </div>
  );
}

function KanaChartCell({
  entry: { kana, romaji },
  showRomaji,
  highlighted,
  onTap,
}: {
  entry: KanaEntry;
  showRomaji: boolean;
  highlighted: boolean;
  onTap: () => void;
}) {
  const t = useText();
  return (
    <ChoiceTile
      quiet={highlighted}
      caption={showRomaji && romaji}
      label={t(`Play ${kana}`, `Putar pelafalan ${kana}`)}
      onTap={onTap}
    >
      <span lang="ja" className={styles.kana}>
        {kana}
      </span>
    </ChoiceTile>
  );
}
