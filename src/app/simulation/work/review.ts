/*
 * Grades a random word card on the device or, about one time in five, takes back the last grading
 * of the same window. `grade` leaves its deed and the graded review in a map by window, and `undo`
 * can do nothing without them. The mark joins card, grade and mode, which `found` builds in the
 * same way from the reviews in the learner's study.
 */
import { cards } from '../../../core/data/tables/schema';
import { ReviewGrade } from '../../../core/models/flashcards';
import { reviewLineProvider } from '../../../features/flashcards/data/review-line';
import { defaultSchedulerConfig } from '../../../features/flashcards/scheduler/scheduler-config';
import { recordGrade } from '../../../features/flashcards/session/grading';
import { undoReview } from '../../../features/flashcards/session/undo';
import type { GradedReview } from '../../../features/flashcards/types';
import type { SimulatedWindow } from '../simulated-window';
import type { Done } from '../simulated-world';
import type { Scene, Work } from './work';

/** What a session in a window can take back. */
const last = new WeakMap<SimulatedWindow, { readonly done: Done; readonly graded: GradedReview }>();

export const review: Work = {
  weight: 48,
  do: (scene) => (scene.world.dice.chance(0.2) ? undo(scene) : grade(scene)),
  found: ({ studyOf }, learner) =>
    studyOf(learner).reviews.map(({ cardId, grade: given, mode }) => markOf(cardId, given, mode)),
};

const markOf = (...parts: readonly string[]) => parts.join(' ');

async function grade({ world, device, window }: Scene): Promise<void> {
  const userId = window.learnerId;
  // Without a learner `card` is null itself, so the check below covers that case and an empty
  // table alike.
  const card = userId && world.dice.pick(cards.select(device.db, { userId, kind: 'word' }));
  if (!card) return;
  const given = {
    grade: world.dice.pick(ReviewGrade.members) ?? 'good',
    mode: world.dice.chance(0.2) ? 'cram' : 'scheduled',
    scheduler: defaultSchedulerConfig,
    sessionId: 'session',
  } as const;
  const done = world.begin(review, window, markOf(card.entityKey, given.grade, given.mode));
  const graded = await recordGrade(window.ref.read(reviewLineProvider), card, given);
  done.is = 'made';
  // Without a graded review there is nothing new to take back, and an older entry of the window
  // stays.
  if (graded) last.set(window, { done, graded });
  window.engine?.kickSync();
}

async function undo({ window }: Scene): Promise<void> {
  const { done, graded } = last.get(window) ?? {};
  // A deed that was taken back is no longer 'made', so the entry can stay in the map without being
  // undone twice.
  if (!done || !graded || done.learnerId !== window.learnerId || done.is !== 'made') return;
  // This comes before the wait, so that an undo that is cut off leaves the deed open and not
  // 'made'.
  done.is = 'unsure';
  const outcome = await undoReview(window.ref.read(reviewLineProvider), graded);
  // Without an answer nobody knows whether the server has done it.
  if (outcome === 'unavailable') return;
  // After 'expired' the review still stands, so the deed is made again.
  done.is = outcome === 'expired' ? 'made' : 'undone';
}
