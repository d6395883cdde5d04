import { useCallback, useEffect } from 'react';

import { loadBlockViews } from '../blocks/lesson-block-views';
import type { LessonDetail } from '../data/lesson-detail';
import { useLessonBlockContext } from './lesson-block-scope';
import type { LessonController } from './lesson-controller';
import { LessonNotice } from './lesson-notices';
import { hasUnsatisfiedGate, type LessonPlayerState } from './lesson-player-state';
import { LessonStepPages } from './lesson-step-pages';
import { LessonStepView } from './lesson-step-view';

import styles from './lesson-player.module.css';

interface LessonStepsViewProps {
  readonly state: LessonPlayerState;
  readonly lesson: LessonDetail;
  readonly controller: LessonController;
  readonly isGuest: boolean;
}

/** The steps of a lesson that is being played, under the line that matters most just now. */
export function LessonStepsView({ state, lesson, controller, isGuest }: LessonStepsViewProps) {
  const { current } = state;
  const pass = useCallback((index: number) => controller.satisfyStepGate(index), [controller]);
  const context = useLessonBlockContext(current, state.failure?.is !== 'network', pass);
  useEffect(() => void loadBlockViews(lesson.steps), [lesson.steps]);
  const goTo = (index: number) => {
    controller.goToLessonStep(index);
    controller.clearResumedFrom();
  };
  return (
    <div className={styles.player}>
      {/* Its place is kept, so that all steps begin at one height. */}
      <div className={styles.notices}>
        <LessonNotice
          state={state}
          isGuest={isGuest}
          onStartOver={() => goTo(0)}
          onReload={() => void controller.loadLesson()}
        />
      </div>
      <LessonStepPages
        current={current}
        pageCount={hasUnsatisfiedGate(state) ? current + 1 : lesson.steps.length}
        onPageChanged={goTo}
        page={(index) => {
          const step = lesson.steps[index];
          return (
            step && (
              <LessonStepView
                lesson={lesson}
                step={step}
                stepNumber={index + 1}
                context={context}
              />
            )
          );
        }}
      />
    </div>
  );
}
