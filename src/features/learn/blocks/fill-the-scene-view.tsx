import { CardHeader } from '../../../core/design/components/card-header';
import { useText } from '../../../core/text/language';
import { hasBlank } from './fill-the-scene';
import type { LessonBlockViewProps } from './lesson-block-context';
import { GapBubble, SpokenBubble } from './scene-bubble';

import styles from './scene.module.css';

/** A scene in which the learner's lines have gaps. */
export function FillTheSceneView({ block, context }: LessonBlockViewProps<'ComicBubbleFillBlock'>) {
  const t = useText();
  const { panels, prompt, readings } = block;
  return (
    <section className={styles.scene}>
      <div>
        <CardHeader title={t('Fill in the scene', 'Lengkapi dialog')} />
        {prompt && <p className={styles.prompt}>{prompt}</p>}
      </div>
      <div className={styles.bubbles}>
        {panels.map((panel, index) =>
          hasBlank(panel) ? (
            <GapBubble key={index} panel={panel} context={context} />
          ) : (
            <SpokenBubble key={index} panel={panel} context={context} readings={readings} />
          ),
        )}
      </div>
    </section>
  );
}
