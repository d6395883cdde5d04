import { NorenBanner } from '../../../core/design/components/noren-banner';
import { Icon } from '../../../core/design/icons/icon';
import { useText } from '../../../core/text/language';
import type { LessonBlockViewProps } from './lesson-block-context';
import { phaseCopy } from './phase-copy';

import styles from './text-blocks.module.css';

const banners = { intake: 'base', drill: 'accent', produce: 'spark' } as const;

/** Opens a step: what it is about, and what to do in it. */
export function SectionHeader({
  block: { phase, title, intro },
  stepNumber,
  stepCount,
}: LessonBlockViewProps<'SectionMarkerBlock'>) {
  const t = useText();
  const copy = phaseCopy[phase];
  return (
    <header>
      <NorenBanner
        title={title ?? t(copy.title)}
        subtitle={copy.glyph}
        tone={banners[copy.tone]}
        trailing={
          <span className={styles.stepNumber}>
            <Icon of={copy.icon} size={14} />
            {t(`Step ${stepNumber}/${stepCount}`, `Langkah ${stepNumber}/${stepCount}`)}
          </span>
        }
      />
      <p className={styles.intro}>{intro ?? t(copy.intro)}</p>
    </header>
  );
}
