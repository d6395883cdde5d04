import { Pressable } from '../../../core/design/components/pressable';
import { Seal } from '../../../core/design/components/seal';
import { useText } from '../../../core/text/language';
import { itemsOfStage } from './roadmap-items';
import { roadmapStages } from './roadmap-stages';

import styles from './roadmap.module.css';

/** The three stages on one line, and which of them is in sight. */
export function RoadmapStageStepper({
  selected,
  onSelect,
}: {
  /** Null when all of them are. */
  selected: number | null;
  onSelect: (stage: number) => void;
}) {
  const t = useText();
  return (
    <div className={styles.stepper}>
      {roadmapStages.map(({ stage, glyph, title }, index) => {
        const planned = itemsOfStage(stage).length;
        return (
          <Pressable
            key={stage}
            feel="chip"
            className={styles.stop}
            selected={index === selected}
            aria-label={`${t(title)}, ${planned} ${t('planned', 'rencana')}`}
            onTap={() => onSelect(index)}
          >
            <Seal
              glyph={glyph}
              tone={stage === 'now' ? 'spark' : 'ink'}
              filled={index === selected}
              tilt={0}
            />
            <span data-quiet={selected !== null && index !== selected}>{t(title)}</span>
          </Pressable>
        );
      })}
    </div>
  );
}
