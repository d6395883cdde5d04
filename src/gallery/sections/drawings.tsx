import { useState } from 'react';

import { Button } from '../../core/design/components/button';
import { DiagramPainter, type HelpDiagram } from '../../core/design/painters/diagram-painter';
import { OutlinePainter } from '../../core/design/painters/outline-painter';
import { PathRailPainter, railSway } from '../../core/design/painters/path-rail-painter';
import { PennantPainter } from '../../core/design/painters/pennant-painter';
import { SpotlightPainter } from '../../core/design/painters/spotlight-painter';
import { useText } from '../../core/text/language';
import { Example } from '../example';
import { Writing } from './writing';

import styles from './drawings.module.css';

const way = ['cleared', 'flowing', 'ahead', 'ahead'] as const;

const diagram: HelpDiagram = {
  height: 96,
  primitives: [
    {
      kind: 'rect',
      x: 8,
      y: 24,
      width: 96,
      height: 48,
      radius: 8,
      fill: 'raised',
      stroke: 'line',
      strokeWidth: 1,
    },
    {
      kind: 'text',
      x: 56,
      y: 53,
      size: 13,
      text: 'あ',
      anchor: 'middle',
      ink: 'ink',
      japanese: true,
    },
    { kind: 'path', points: [112, 48, 204, 48], ink: 'accent', strokeWidth: 2, arrow: true },
    {
      kind: 'text',
      x: 158,
      y: 40,
      size: 10,
      key: 'later',
      anchor: 'middle',
      ink: 'inkMuted',
    },
    {
      kind: 'circle',
      cx: 248,
      cy: 48,
      r: 28,
      fill: 'raised',
      stroke: 'spark',
      strokeWidth: 1.5,
      dashed: true,
    },
    {
      kind: 'text',
      x: 248,
      y: 52,
      size: 12,
      text: 'N5',
      anchor: 'middle',
      ink: 'jlptN5',
      bold: true,
    },
  ],
};

export function Drawings() {
  const t = useText();
  const [explained, explain] = useState(true);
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
        <PennantPainter width={56} height={72} fill="var(--sparkSoft)" outline="var(--spark)" />
      </Example>
      <Example name="DiagramPainter" use="Explains one idea of a help article.">
        <DiagramPainter
          diagram={diagram}
          label={t('How cards come back', 'Bagaimana kartu kembali')}
          textOf={() => t('3 days', '3 hari')}
        />
      </Example>
    </>
  );
}
