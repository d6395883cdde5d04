import { localeControllerProvider } from '../../../core/account/locale';
import { family } from '../../../core/account/provider';
import type { Result } from '../../../core/network/failure';
import { clockProvider } from '../../../core/platform/clock';
import { inTime } from '../../../core/platform/in-time';
import { whenOnline } from '../../../core/platform/online';
import { controller, Notifier } from '../../../core/state/notifier';
import { fetchFirstCards } from '../../flashcards/hub/first-cards';
import type { LessonDetail } from '../data/lesson-detail';
import { lessonRepositoryProvider } from '../data/lesson-repository';
import { lessonStandings } from '../data/lesson-standing';
import { wordsTaughtIn } from '../data/lesson-steps';
import {
  hasUnsatisfiedGate,
  initialPlayerState,
  isLastLessonStep,
  LessonPlayerState,
  lessonStepCount,
} from './lesson-player-state';

/** The learner's place in one lesson, by its slug. Null until there is something to show. */
export class LessonController extends Notifier<LessonPlayerState | null, string> {
  private loads = 0;
  private isFinishing = false;

  build(): LessonPlayerState | null {
    const { ref } = this;
    ref.watch(localeControllerProvider);
    whenOnline(ref, () => {
      if (this.state?.failure) void this.loadLesson();
    });
    queueMicrotask(() => void this.loadLesson());
    return null;
  }

  /** A copy on this device opens at once; what the server says comes after it. */
  async loadLesson(): Promise<void> {
    const { ref, key: slug } = this;
    if (!ref.alive) return;
    const load = ++this.loads;
    const isCurrent = () => ref.alive && load === this.loads;
    const lessons = ref.read(lessonRepositoryProvider);
    const asking = lessons.fetchLesson(slug);
    const copy = this.state?.lesson ? null : await lessons.readCachedLesson(slug);
    if (copy && isCurrent()) this.state = initialPlayerState(copy, true);
    const opened = this.state;
    const isInTime = (await inTime(ref.read(clockProvider), asking)) !== null;
    const answer = await asking;
    if (!isCurrent()) return;
    const { state } = this;
    const isUntouched = state === null || (copy !== null && state === opened && isInTime);
    this.state =
      answer.is === 'Ok' && isUntouched
        ? initialPlayerState(answer.value, false)
        : stateAfter(answer, state);
  }

  goToLessonStep(target: number): void {
    const { state } = this;
    if (!state?.lesson) return;
    const current = Math.max(0, Math.min(target, lessonStepCount(state) - 1));
    if (current > state.current && hasUnsatisfiedGate(state)) return;
    this.state = state.copy({ current, furthest: Math.max(state.furthest, current) });
  }

  clearResumedFrom(): void {
    this.state = this.state?.copy({ resumedFrom: null }) ?? null;
  }

  satisfyStepGate(blockIndex: number): void {
    const { state } = this;
    if (!state) return;
    this.state = state.copy({ satisfiedGates: new Set([...state.satisfiedGates, blockIndex]) });
  }

  /**
   * Goes on to the next step. This one is complete, and with the last one the lesson, as soon as that is
   * kept. False while an exercise has to be passed first.
   */
  async advanceLessonStep(): Promise<boolean> {
    const { state, ref } = this;
    if (!state?.lesson || hasUnsatisfiedGate(state) || this.isFinishing) return false;
    const { lesson, current } = state;
    const isLast = isLastLessonStep(state);
    if (isLast) this.isFinishing = true;
    else this.goToLessonStep(current + 1);
    const steps = isLast ? lesson.steps : lesson.steps.slice(current, current + 1);
    const gain = state.completed.has(current)
      ? { isRepeated: true }
      : { ...wordsTaughtIn(steps), level: lesson.level };
    const isKept = await ref.read(lessonStandings).completeStep(lesson, current, gain);
    if (isLast) this.isFinishing = false;
    if (isLast && isKept) void fetchFirstCards(ref); // the learner may be without a connection next
    if (!isKept || !this.state || !ref.alive) return false;
    const completed = new Set([...this.state.completed, current]);
    this.state = this.state.copy({ completed, ...(isLast && { finished: true }) });
    return true;
  }
}

/** Who is in the middle of the lesson stays where they are, also when it has changed meanwhile. */
function stateAfter(
  answer: Result<LessonDetail>,
  shown: LessonPlayerState | null,
): LessonPlayerState {
  if (answer.is === 'Err') {
    const { failure } = answer;
    return shown ? shown.copy({ failure }) : new LessonPlayerState({ failure });
  }
  const lesson = answer.value;
  if (!shown?.lesson) return initialPlayerState(lesson, false);
  const last = lesson.steps.length - 1;
  const [current, furthest] = [Math.min(shown.current, last), Math.min(shown.furthest, last)];
  return shown.copy({ lesson, failure: null, fromCache: false, current, furthest });
}

export const lessonControllerProvider = family(
  'lessonControllerProvider',
  controller(() => new LessonController()),
);
