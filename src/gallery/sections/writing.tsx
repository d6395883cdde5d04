import { useEffect, useState, type PointerEvent } from 'react';

import { Button } from '../../core/design/components/button';
import { play } from '../../core/design/motion/play';
import { InkTrail, StrokeReveal } from '../../core/design/painters/ink';
import { StrokeOrderPainter } from '../../core/design/painters/stroke-order-painter';
import { StrokeTracePainter } from '../../core/design/painters/stroke-trace-painter';
import { StrokeOrderPage, StrokeStrip } from '../../core/strokes/stroke-order-page';
import { WrittenCharacter } from '../../core/strokes/written-character';
import { useText } from '../../core/text/language';
import { Example } from '../example';
import { tree } from '../samples/strokes';

import styles from './drawings.module.css';

export const Writing = () => (
  <>
    <Paper />
    <Notebook />
  </>
);

function Paper() {
  const t = useText();
  const [done, write] = useState(1);
  return (
    <Example
      name="StrokeOrderPainter, StrokeTracePainter"
      use="Where characters are written, and how far they are."
    >
      <Surface key={done} done={done} />
      <Button look="line" onTap={() => write((done + 1) % (tree.outlines.length + 1))}>
        {t('Next stroke', 'Goresan berikutnya')}
      </Button>
      <div style={{ display: 'flex', gap: 8 }}>
        {tree.outlines.map((_, count) => (
          <div key={count} className={styles.small}>
            <StrokeTracePainter
              strokes={tree}
              count={count}
              doneColor="var(--ink)"
              nextColor="var(--accent)"
            />
          </div>
        ))}
      </div>
    </Example>
  );
}

function Notebook() {
  const t = useText();
  const [character, write] = useState('食');
  return (
    <>
      <Example
        name="WrittenCharacter, StrokeStrip"
        use="The one character a page is about. It is written once."
      >
        <div style={{ display: 'grid', gap: 12, justifyItems: 'center' }}>
          <WrittenCharacter character={character} side={184} />
        </div>
        <StrokeStrip character={character} count={character === '食' ? 9 : 23} />
        <Button look="line" onTap={() => write(character === '食' ? '鑑' : '食')}>
          {t('Another character', 'Karakter lain')}
        </Button>
      </Example>
      <Example name="StrokeOrderPage" use="A page to copy onto paper.">
        <StrokeOrderPage characters={['あ', 'い', 'ぎ', 'ホ', '森']} />
      </Example>
    </>
  );
}

function Surface({ done }: { done: number }) {
  const [trail] = useState(() => new InkTrail());
  const [reveal] = useState(() => new StrokeReveal());
  useEffect(() => play({ duration: 700, draw: reveal.show }), [reveal]);
  const finished = done === tree.outlines.length;
  const add = ({ nativeEvent: { offsetX, offsetY, pressure, buttons } }: PointerEvent) =>
    buttons > 0 && trail.add({ x: offsetX, y: offsetY, pressure });
  return (
    <div className={styles.writing} onPointerDown={() => trail.clear()} onPointerMove={add}>
      <StrokeOrderPainter
        strokes={tree}
        strokesDone={done}
        demoStroke={finished ? null : done}
        showGhost
        showGrid
        showNext={false}
        finished={finished}
        trail={trail}
        reveal={reveal}
      />
    </div>
  );
}
