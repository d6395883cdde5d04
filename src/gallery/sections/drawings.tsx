/*
 * Shows the painters in small scenes: a lesson path, a spotlight and some outlined tiles, after
 * the writing examples. The path is drawn node by node from a fixed list, each node painting its
 * own piece of rail. Only the spotlight has state, a flag that a button toggles.
 */
import { useState } from 'react';

import { Button } from '../../core/design/components/button';
import { OutlinePainter } from '../../core/design/painters/outline-painter';
import { PathRailPainter, railSway } from '../../core/design/painters/path-rail-painter';
import { PennantPainter } from '../../core/design/painters/pennant-painter';
import { SpotlightPainter } from '../../core/design/painters/spotlight-painter';
import { useText } from '../../core/text/language';
import { Example } from '../example';
import { Writing } from './writing';

import styles from './drawings.module.css';

/**
 * Each entry is the tone of the rail below its node, and the next node paints the same tone above
 * itself, so the halves match. Node 1 has cleared above and flowing below. The first node has null
 * above and the last null below, so the rail ends there.
 */
const way = ['cleared', 'flowing', 'ahead', 'ahead'] as const;

export function Drawings() {
  const t = useText();
  // Starts lit; null as target means that nothing is pointed out. The rectangle is written by
  // hand, not measured, so it must be changed along with the place and size of the target's style.
  const [explained, explain] = useState(true);
  // The badge is shifted by railSway with the same index that its rail gets; different indexes
  // would let the two drift apart.
  return (
    <>
      <Writing />
      <Example
        name="PathRailPainter"
        use="The way through the lessons. It moves where the learner is to go next."
      >
        <div>
          {way.map((tone, index) => (
            <div key={index} className={styles.node}>
              <div className={styles.rail}>
                <PathRailPainter
                  index={index}
                  nodeCenterY={19}
                  above={way[index - 1] ?? null}
                  below={index < way.length - 1 ? tone : null}
                />
                <span className={styles.badge} style={{ translate: `${railSway(index)}px` }} />
              </div>
              {t('Lesson', 'Pelajaran')} {index + 1}
            </div>
          ))}
        </div>
      </Example>
      <Example name="SpotlightPainter" use="Shows a newcomer one thing and dims the rest.">
        <div className={styles.box}>
          <div className={styles.target}>{t('Your cards', 'Kartumu')}</div>
          <SpotlightPainter target={explained ? { x: 16, y: 16, width: 128, height: 48 } : null} />
        </div>
        <Button look="line" onTap={() => explain(!explained)}>
          {t('Change', 'Ubah')}
        </Button>
      </Example>
      <Example
        name="OutlinePainter, PennantPainter"
        use="Dashed where something may still be put."
        row
      >
        <div className={styles.tile}>
          <OutlinePainter color="var(--lineStrong)" radius={10} strokeWidth={1} dashed />
        </div>
        <div className={styles.tile}>
          <OutlinePainter color="var(--accent)" radius={10} strokeWidth={2} />
        </div>
        <div className={styles.tile}>
          <PennantPainter fill="var(--sparkSoft)" outline="var(--spark)" />
        </div>
      </Example>
    </>
  );
}
