import { useState } from 'react';

import { CardHeader } from '../../../core/design/components/card-header';
import { useText } from '../../../core/text/language';
import { hasBlank } from './fill-the-scene';
import type { LessonBlockViewProps } from './lesson-block-context';
import { GapBubble, SpokenBubble } from './scene-bubble';
import { useWhenDone } from './when-done';

import styles from './scene.module.css';

/** A scene in which the learner's lines have gaps. */
export function FillTheSceneView({
  block,
  blockIndex,
  context,
}: LessonBlockViewProps<'ComicBubbleFillBlock'>) {
  const t = useText();
  const { panels, prompt, readings } = block;
  const [filled, countFilled] = useState(0);
  useWhenDone(filled >= panels.filter(hasBlank).length, () => context.onGatePassed(blockIndex));
  return (
    <section className={styles.scene}>
      <div>
        <CardHeader title={t('Fill in the scene', 'Lengkapi dialog')} />
        {prompt && <p className={styles.prompt}>{prompt}</p>}
      </div>
      <div className={styles.bubbles}>
        {panels.map((panel, index) =>
          hasBlank(panel) ? (
            <GapBubble
              key={index}
              panel={panel}
              context={context}
              onFilled={() => countFilled((count) => count + 1)}
            />
          ) : (
            <SpokenBubble key={index} panel={panel} context={context} readings={readings} />
          ),
        )}
      </div>
    </section>
  );
}
