import { useCallback, useEffect, useRef } from 'react';

import { Button, IconButton } from '../../../core/design/components/button';
import { MixedText } from '../../../core/design/components/mixed-text';
import { Note } from '../../../core/design/components/note';
import { PracticeSquares } from '../../../core/design/components/practice-squares';
import { StepSquares } from '../../../core/design/components/step-squares';
import { closeIcon, lockIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { SnapSheet } from '../../../core/design/overlay/snap-sheet';
import { AppPage, useTheme } from '../../../core/design/theme/theme-scope';
import type { NodeKind } from '../../../core/models/learn';
import { useRouter } from '../../../core/router/context';
import { useWatch } from '../../../core/state/react';
import { useText, type Both } from '../../../core/text/language';
import { lessonControllerProvider } from '../player/lesson-controller';
import { resumeStepIndex } from '../player/lesson-player-state';
import type { LearnAssessment } from './learn-overview';
import {
  examOffer,
  nodeIcons,
  nodeLockText,
  nodeStartLabel,
  nodeSummaryLine,
  testOutOffer,
} from './node-copy';
import { placeOfNode, type PathNode } from './path-nodes';

import styles from './node-preview.module.css';

type PreviewAction = 'start';

/** Shows what a node holds; the learner may begin it from there. */
export function useOpenPathNode(): (node: PathNode) => void {
  const router = useRouter();
  const { containerStyle, preset } = useTheme();
  const closeLast = useRef(() => {});
  return useCallback(
    (node) => {
      closeLast.current(); // the path stays in reach, also for another node
      const answer = router.present<PreviewAction>((close) => {
        closeLast.current = close;
        return (
          <AppPage containerStyle={containerStyle} palette={preset} className={styles.scope ?? ''}>
            <NodePreviewSheet node={node} close={close} />
          </AppPage>
        );
      }, 'sheet');
      void answer.then((action) => {
        closeLast.current = () => {};
        if (action === 'start') router.go(placeOfNode(node));
      });
    },
    [router, containerStyle, preset],
  );
}

/** What passing brings, beside the way on. */
const offers: { readonly [kind in NodeKind]?: (assessment: LearnAssessment) => Both } = {
  testOut: testOutOffer,
  exam: examOffer,
};

interface NodePreviewSheetProps {
  readonly node: PathNode;
  readonly close: (action?: PreviewAction) => void;
}

function NodePreviewSheet({ node, close }: NodePreviewSheetProps) {
  const t = useText();
  const { kind, title, unitTitle, lesson, assessment, state } = node;
  const lockText = nodeLockText(state);
  return (
    <SnapSheet
      label={title}
      initialSnap="half"
      snaps={['peek', 'half']}
      onDismissed={() => close()}
    >
      <div className={styles.preview}>
        <header className={styles.head}>
          <Icon of={nodeIcons[kind]} size={22} />
          <div>
            {unitTitle && <small>{unitTitle}</small>}
            <h2>
              <MixedText text={title} />
            </h2>
          </div>
          <IconButton
            icon={closeIcon}
            label={t('Close the preview', 'Tutup pratinjau')}
            onTap={() => close()}
          />
        </header>
        <div className={styles.middle}>
          {lesson && (
            <StepSquares done={lesson.progress?.completedStepCount ?? 0} count={lesson.stepCount} />
          )}
          {assessment && <PracticeSquares text="試験" reading="しけん" size={32} />}
          <p className={styles.summary}>{t(nodeSummaryLine(node))}</p>
          {lesson?.description && (
            <p className={styles.description}>
              <MixedText text={lesson.description} />
            </p>
          )}
          {assessment && offers[kind] && (
            <p className={styles.description}>{t(offers[kind](assessment))}</p>
          )}
          {lockText && (
            <Note icon={lockIcon} tone="muted">
              {t(lockText)}
            </Note>
          )}
        </div>
        {!lockText && <PreviewActionButton node={node} onStart={() => close('start')} />}
      </div>
    </SnapSheet>
  );
}

function PreviewActionButton({ node, onStart }: { node: PathNode; onStart: () => void }) {
  const t = useText();
  return (
    <>
      {node.kind === 'lesson' && <LessonAhead slug={node.ref} />}
      <Button wide onTap={onStart}>
        {t(nodeStartLabel(node))}
      </Button>
    </>
  );
}

/** Opens the lesson while the learner still reads what it is about. Who starts it is told of failures. */
function LessonAhead({ slug }: { slug: string }) {
  const lesson = useWatch(lessonControllerProvider(slug), (state) => state?.lesson);
  useEffect(() => {
    import('../player/lesson-screen').catch(() => {});
  }, []);
  useEffect(() => {
    if (!lesson) return;
    const steps = lesson.steps.slice(resumeStepIndex(lesson)).slice(0, 1);
    import('../blocks/lesson-block-views').then(
      ({ loadBlockViews }) => loadBlockViews(steps),
      () => {},
    );
  }, [lesson]);
  return null;
}
