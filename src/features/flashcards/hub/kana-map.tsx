import type { CSSProperties } from 'react';

import type { KanaCategory, KanaScript } from '../../../core/models/learn';
import { useWatch } from '../../../core/state/react';
import { kanaChart } from '../../../core/text/kana-chart';
import { DeckFigures } from './deck-figures';
import { kanaStandings } from './kana-standings';
import { reviewHubControllerProvider } from './review-hub-controller';
import { deckCountsOf } from './review-launch';

import styles from './kana-map.module.css';

/**
 * The deck itself: every kana in its place on the chart, in a colour that says how the learner stands
 * with it. The figures say the same in words, where the voiced kana leave room.
 */
export function KanaMap() {
  const counts = useWatch(reviewHubControllerProvider, ({ hub }) => deckCountsOf(hub, 'kana'));
  return (
    <div className={styles.map}>
      {(['hiragana', 'katakana'] as const).map((script) => (
        <div key={script} className={styles.script}>
          <Chart script={script} category="basic" />
          <div className={styles.half}>
            <Chart script={script} category="dakuten" />
            {script === 'hiragana' && (
              <div className={styles.legend}>
                <DeckFigures counts={counts} look="legend" />
              </div>
            )}
          </div>
          <Chart script={script} category="combo" />
        </div>
      ))}
    </div>
  );
}

const columns: Readonly<Record<KanaCategory, number>> = { basic: 10, dakuten: 5, combo: 11 };

function Chart({ script, category }: { script: KanaScript; category: KanaCategory }) {
  const standings = useWatch(kanaStandings);
  return (
    <div
      lang="ja"
      aria-hidden="true"
      className={styles[category]}
      style={{ '--columns': columns[category] } as CSSProperties}
    >
      {kanaChart(script, category).map(({ kana, at: [row, vowel] }) => (
        <span
          key={kana}
          data-standing={standings && (standings.get(kana) ?? 'ahead')}
          style={{ gridArea: `${vowel + 1} / ${row + 1}` }}
        >
          {kana}
        </span>
      ))}
    </div>
  );
}
