import { Suspense } from 'react';

import { sessionProvider } from '../../../core/account/session';
import { ErrorStateView } from '../../../core/design/components/error-state';
import { SessionPage } from '../../../core/design/components/session-page';
import { LoadingStateView } from '../../../core/design/components/states';
import { isMissing } from '../../../core/network/consequences';
import { ApiFailure } from '../../../core/network/failure';
import { to } from '../../../core/places';
import { LiveRegion } from '../../../core/practice/live-region';
import { BackHandlerScope } from '../../../core/router/back-handlers';
import { useRouter } from '../../../core/router/context';
import { SharedHero } from '../../../core/router/hero';
import type { At } from '../../../core/router/places';
import { useNotifier, useWatch } from '../../../core/state/react';
import { both, useText, type Both } from '../../../core/text/language';
import { useBlockViews } from '../blocks/lesson-block-views';
import type { LessonStep } from '../data/lesson-steps';
import { popOrGoToLearn, useLeaveLesson } from './leave-lesson';
import { lessonControllerProvider, type LessonController } from './lesson-controller';
import { LessonFinishedFooter, LessonFinishedView } from './lesson-finished-view';
import {
  currentLessonStep,
  hasOpenExercise,
  hasUnsatisfiedGate,
  isLastLessonStep,
  lessonStepCount,
  type LessonPlayerState,
} from './lesson-player-state';
import { LessonStepFooter } from './lesson-step-footer';
import { LessonStepsView } from './lesson-steps-view';

/** One lesson, step by step. */
export function LessonScreen({ params }: At<'/learn/lesson/:slug'>) {
  const { slug } = params;
  const t = useText();
  const [state, lesson] = useNotifier(lessonControllerProvider(slug));
  const leaveLesson = useLeaveLesson(state);
  const [count, number] = state?.lesson ? [lessonStepCount(state), state.current + 1] : [0, 1];
  const isPlaying = state?.lesson && !state.finished;
  const place = t(`${number} of ${count}`, `${number} dari ${count}`);
  return (
    <SessionPage
      title={state?.lesson?.title ?? t('Lesson', 'Pelajaran')}
      progress={count > 0 ? number / count : 0}
      progressLabel={t(`Step ${number}/${count}`, `Langkah ${number}/${count}`)}
      closeLabel={t('Close the lesson', 'Tutup pelajaran')}
      onClose={leaveLesson}
      ownsScroll={Boolean(isPlaying)}
      footer={state?.lesson && <LessonFooter state={state} controller={lesson} />}
    >
      <BackHandlerScope onBack={leaveLesson} />
      <LiveRegion text={isPlaying ? place : null} />
      <SharedHero pair="lessonCard" id={slug}>
        <LessonBody state={state} controller={lesson} />
      </SharedHero>
    </SessionPage>
  );
}

interface LessonPartProps<State = LessonPlayerState> {
  readonly state: State;
  readonly controller: LessonController;
}

function LessonBody({ state, controller }: LessonPartProps<LessonPlayerState | null>) {
  const t = useText();
  const router = useRouter();
  const isGuest = useWatch(sessionProvider, (session) => session.is !== 'active');
  if (!state) return <LoadingStateView label={t('Step 1', 'Langkah 1')} />;
  const { lesson, failure, finished } = state;
  if (!lesson) {
    const title = titleFor(failure);
    return (
      <ErrorStateView
        failure={failure ?? ApiFailure.notFound({})}
        titleOverride={title && t(title)}
        onRetry={() => void controller.loadLesson()}
        onGoHome={() => popOrGoToLearn(router)}
      />
    );
  }
  if (!finished) return <LessonStepsView {...{ state, lesson, controller, isGuest }} />;
  return <LessonFinishedView lesson={lesson} isGuest={isGuest} />;
}

function LessonFooter({ state, controller }: LessonPartProps) {
  const router = useRouter();
  if (state.finished) {
    return (
      <LessonFinishedFooter
        next={state.lesson?.next ?? null}
        onDone={() => popOrGoToLearn(router)}
        onNext={(slug) => void router.push(to('/learn/lesson/:slug', { slug }), { replace: true })}
      />
    );
  }
  const advance = async () => {
    if (await controller.advanceLessonStep()) controller.clearResumedFrom();
  };
  const step = currentLessonStep(state);
  const footer = {
    current: state.current,
    isLast: isLastLessonStep(state),
    isBlocked: hasUnsatisfiedGate(state),
    isPassingOver: hasOpenExercise(state),
    onContinue: () => void advance(),
  };
  return (
    <Suspense fallback={<LessonStepFooter {...footer} isWaiting />}>
      {step && <BlockViews of={step} />}
      <LessonStepFooter {...footer} />
    </Suspense>
  );
}

/** Holds up what stands beside it until the step can be seen. */
function BlockViews({ of: step }: { of: LessonStep }) {
  useBlockViews(step);
  return null;
}

function titleFor(failure: ApiFailure | null): Both | undefined {
  if (!failure || isMissing(failure)) return both('Lesson not found', 'Pelajaran tidak ditemukan');
  if (failure.is !== 'network') return undefined;
  return both('This lesson is not on this device yet', 'Pelajaran ini belum ada di perangkat ini');
}
