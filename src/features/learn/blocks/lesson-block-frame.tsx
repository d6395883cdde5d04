import { Fragment, type FunctionComponent } from 'react';

import { PartBoundary } from '../../../core/design/components/broken-part';
import { GuidedExtra, GuidedOnly } from '../../../core/design/density';
import { useText } from '../../../core/text/language';
import type { LessonBlock } from '../data/lesson-block';
import type { BlockDensity } from '../data/text-blocks';
import type { LessonBlockViewProps } from './lesson-block-context';
import { lessonBlockViews } from './lesson-block-views';

import styles from './lesson-block.module.css';

interface LessonBlockFrameProps extends LessonBlockViewProps {
  /** What the learner has written to this block. */
  readonly note: string | null;
}

/** Any block of a lesson, unless the learner wants less explained, with the learner's note below it. */
export function LessonBlockFrame({ note, ...frame }: LessonBlockFrameProps) {
  const Shown = shownFor[densityOf(frame.block)];
  const view = (
    <PartBoundary>
      <Shown>{viewForLessonBlock(frame)}</Shown>
    </PartBoundary>
  );
  if (note === null) return view;
  return (
    <div className={styles.noted}>
      {view}
      <LessonNoteCard note={note} />
    </div>
  );
}

function viewForLessonBlock(frame: LessonBlockViewProps) {
  // The table has for each name a view of just that block, which the type checker cannot follow here.
  const View = lessonBlockViews[frame.block.is] as FunctionComponent<LessonBlockViewProps>;
  return <View {...frame} />;
}

const shownFor = { essential: Fragment, helpful: GuidedOnly, ambient: GuidedExtra };

const densityOf = (block: LessonBlock): BlockDensity =>
  block.is === 'ParagraphBlock' || block.is === 'CalloutBlock' ? block.density : 'essential';

function LessonNoteCard({ note }: { note: string }) {
  const t = useText();
  return (
    <div className={styles.note}>
      <strong>{t('Note', 'Catatan')}</strong>
      <p>{note}</p>
    </div>
  );
}
