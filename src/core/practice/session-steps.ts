import type { SfxName } from '../models/senses';
import type { Time } from '../records/time';
import {
  SessionAnswerCues,
  type PracticeItemResult,
  type PracticeSessionState,
  type SessionDeadline,
} from './practice-session';
import { currentItem, isOnLastPracticeItem, takesAnswers } from './session-figures';

// What each event makes of a session. None of them reads the clock or talks to the server.

/** Back to the set-up, with nothing of what was. */
export const initialPracticeSession = <S extends PracticeSessionState>(session: S): S =>
  session.copy({
    items: [],
    phase: 'setup',
    index: 0,
    results: new Map(),
    startedAt: null,
    endedAt: null,
    deadline: null,
    submitKey: null,
    heldKey: null,
    streak: 0,
    ...noStatus,
  });

/** The items are on their way. What was there stays, for the case that they do not come. */
export const loadingPracticeSession = <S extends PracticeSessionState>(session: S): S =>
  session.copy({ phase: 'loading', ...noStatus });

export const runningPracticeSession = <S extends PracticeSessionState>(
  session: S,
  items: S['items'],
  now: Time,
  deadline: SessionDeadline | null = null,
): S => initialPracticeSession(session).copy({ items, phase: 'running', startedAt: now, deadline });

/**
 * Counts an answer, once for each item. A reply that comes late names the item that it is about: it
 * counts there, and not at all when that session is over.
 */
export function recordPracticeResult<S extends PracticeSessionState>(
  session: S,
  result: PracticeItemResult,
  now: Time,
  item: S['items'][number] = currentItem(session),
): { readonly session: S; readonly cues: readonly SfxName[] } {
  const index = session.items.indexOf(item);
  if (!takesAnswers(session) || index < 0 || session.results.has(index)) {
    return { session, cues: [] };
  }
  const { cues, streak } = cuesForAnswer(session.streak, result.correct);
  const next = withMoreTime(session, now).copy({
    results: new Map(session.results).set(index, result),
    phase: index === session.index ? 'feedback' : session.phase,
    streak,
    ...noStatus,
  });
  return { session: next, cues };
}

/** For an answer, also one that has no result yet. */
export const withMoreTime = <S extends PracticeSessionState>(session: S, now: Time): S =>
  session.copy({ deadline: session.deadline && slideSessionDeadline(session.deadline, now) });

const slideSessionDeadline = (deadline: SessionDeadline, now: Time): SessionDeadline =>
  deadline.sliding ? deadline.copy({ anchor: Math.max(deadline.anchor, now) }) : deadline;

export function cuesForAnswer(streak: number, correct: boolean): SessionAnswerCues {
  if (!correct) return new SessionAnswerCues({ cues: ['wrong'], streak: 0 });
  const next = streak + 1;
  return new SessionAnswerCues({
    cues: next % 5 === 0 ? ['correct', 'streak'] : ['correct'],
    streak: next,
  });
}

/** Stays on the last item: what follows that is a submission, or the end. */
export const advancePracticeItem = <S extends PracticeSessionState>(session: S): S =>
  isOnLastPracticeItem(session)
    ? session
    : session.copy({ index: session.index + 1, phase: 'running', ...noStatus });

/** The answers go out under `submitKey`; another try takes the key of the first. */
export function beginPracticeSubmit<S extends PracticeSessionState>(session: S, newKey: string): S {
  if (session.submitKey !== null || !takesAnswers(session)) return session;
  const key = session.heldKey ?? newKey;
  return session.copy({ phase: 'submitting', submitKey: key, heldKey: key, ...noStatus });
}

export const completePracticeSession = <S extends PracticeSessionState>(session: S, now: Time): S =>
  session.copy({ phase: 'summary', endedAt: now, submitKey: null, heldKey: null, ...noStatus });

/** The learner has read the notice. What ended the session stays. */
export const dismissPracticeStatus = <S extends PracticeSessionState>(session: S): S =>
  session.phase === 'halted' ? session : session.copy(noStatus);

const noStatus = { status: null, failure: null } as const;
