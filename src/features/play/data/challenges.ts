import { accountIdOf } from '../../../core/account/account';
import { apiClientProvider } from '../../../core/account/api';
import { family, provider } from '../../../core/account/provider';
import { sessionProvider } from '../../../core/account/session';
import { begunDrafts, draft } from '../../../core/data/draft';
import { Reader, reading, type Reading } from '../../../core/data/reading';
import { storedReads } from '../../../core/data/stored-read';
import { outboxProvider } from '../../../core/data/sync/providers';
import { runCommand, sentLaterText, tryAgainText } from '../../../core/design/overlay/command';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { personNameOrNull } from '../../../core/models/person-name';
import { isWaiting, type Arrival } from '../../../core/network/arrival';
import { refusesChange } from '../../../core/network/consequences';
import { Ok, type ApiFailure, type Result } from '../../../core/network/failure';
import { buildQueryPath } from '../../../core/network/request-cache';
import { ownPrefs } from '../../../core/platform/prefs';
import { enumeration } from '../../../core/records/enumeration';
import { fieldsReader, ifPresent, listIfPresent, or } from '../../../core/records/json/readers';
import { requireText } from '../../../core/records/json/required';
import {
  isTrue,
  listOrEmpty,
  mapOrEmpty,
  readJsonInt,
  readJsonIntOrZero,
  textOrNull,
} from '../../../core/records/json/values';
import type { OneOf } from '../../../core/records/kinds';
import { controller } from '../../../core/state/notifier';
import { both, type Both } from '../../../core/text/language';
import type { VersusQuestion } from '../live/wire';
import { VersusMode } from '../versus/modes';

const ChallengeStatus = enumeration('ChallengeStatus', [
  'pending',
  'accepted',
  'completed',
  'expired',
]);
type ChallengeStatus = OneOf<typeof ChallengeStatus>;

export interface ChallengePlayer {
  readonly id: string;
  readonly displayName: string;
}

/** The same questions for two learners, each of whom answers when they have time. */
export interface Challenge {
  readonly id: string;
  /** `accepted`: it is the learner's turn. */
  readonly status: ChallengeStatus;
  readonly mode: VersusMode | null;
  readonly challenger: ChallengePlayer;
  /** Null while it is open to anyone. */
  readonly challengee: ChallengePlayer | null;
  readonly challengerScore: number | null;
  readonly challengeeScore: number | null;
  readonly winnerId: string | null;
  /** Those that the learner has yet to answer. */
  readonly questions: readonly VersusQuestion[];
  /** The learner's answers are safe on this device, and have not arrived yet. */
  readonly isWaiting: boolean;
}

const playerFields = fieldsReader<ChallengePlayer>({
  id: or(textOrNull, ''),
  displayName: or(personNameOrNull, ''),
});
const readPlayer = (value: unknown) => playerFields(mapOrEmpty(value));

const challengeFields = fieldsReader<Challenge>({
  id: or(textOrNull, ''),
  status: or(ChallengeStatus.fromWire, 'pending'),
  mode: VersusMode.fromWire,
  challenger: readPlayer,
  challengee: ifPresent(readPlayer),
  challengerScore: readJsonInt,
  challengeeScore: readJsonInt,
  winnerId: ifPresent(requireText),
  questions: listIfPresent(mapOrEmpty),
  isWaiting: isTrue,
});
export const readChallenge = (value: unknown): Challenge => challengeFields(mapOrEmpty(value));

/** The learner's own result, null until they have answered, and then the other's. */
export function scoresOf(
  { challenger, challengee, challengerScore, challengeeScore }: Challenge,
  accountId: string | null,
): readonly [own: number | null, other: number | null] {
  if (challengee?.id === accountId) return [challengeeScore, challengerScore];
  return [challenger.id === accountId ? challengerScore : null, challengeeScore];
}

/** Whoever has answered has nothing left to do. */
export function isPlayable(challenge: Challenge, accountId: string | null): boolean {
  const { status, isWaiting: isAnswered } = challenge;
  const isEnded = status === 'completed' || status === 'expired';
  return !isEnded && !isAnswered && scoresOf(challenge, accountId)[0] === null;
}

export interface BegunAnswers {
  /** By the place of the question. */
  readonly answers: readonly unknown[];
  /** The question that was shown last. */
  readonly index: number;
}
const noAnswers: BegunAnswers = { answers: [], index: 0 };

const draftName = 'challenge';

/** The answers to a challenge, by its id, until they are sent: a call or a reload may come between. */
export const begunAnswers = draft(draftName, ({ answers, index }): BegunAnswers => ({
  answers: listOrEmpty(answers),
  index: readJsonIntOrZero(index),
}));

const list = { path: '/api/versus/challenges', query: { type: 'all', page: 1, pageSize: 10 } };
const pathOf = (id: string) => `/api/versus/challenge/${encodeURIComponent(id)}`;

/** In the server's own words: any other address may be missing only for now. */
const isUnknown = (failure: ApiFailure) =>
  failure.is === 'gone' || (failure.is === 'notFound' && failure.code !== null);

/** Names of the commands, for `useIsBusy`. */
export const sendingChallenge = 'challenge';
export const answeringChallenge = (id: string): string => `challenge:${id}`;

const tooManyOpen = both(
  'You already have 5 challenges nobody has accepted yet.',
  'Sudah ada 5 tantanganmu yang belum diterima.',
);
const takenByOthers = both(
  'Somebody else was faster, or this challenge has expired.',
  'Tantangan ini sudah diambil orang lain atau kedaluwarsa.',
);

const noLongerThere = both('This challenge is no longer there.', 'Tantangan ini sudah tidak ada.');

/** Says `text` where it would not help to try again. */
const refusedAs =
  (text: Both) =>
  (failure: ApiFailure): Both =>
    refusesChange(failure) && failure.is !== 'malformed' ? text : tryAgainText;

class ChallengesController extends Reader<readonly Challenge[], void> {
  constructor() {
    super(() => ({
      ...list,
      read: (data) => listIfPresent(readChallenge)(data),
      isFresh: true,
    }));
  }

  async sendChallenge(mode: VersusMode, level: JlptLevel): Promise<void> {
    const { ref } = this;
    const body = { mode: VersusMode.wire[mode], jlptLevel: JlptLevel.wire[level] };
    const change = { kind: 'challenge', path: '/api/versus/challenge', body };
    await runCommand(ref, sendingChallenge, {
      send: () => ref.read(outboxProvider).deliver(change, () => void this.refresh()),
      later: sentLaterText,
      failed: refusedAs(tooManyOpen),
    });
    await this.refresh();
  }

  /** Takes up what was open to anyone. */
  acceptChallenge(id: string): Promise<Result<Challenge> | null> {
    const api = this.ref.read(apiClientProvider);
    return runCommand(this.ref, answeringChallenge(id), {
      send: () => api.postJson(`${pathOf(id)}/accept`, readChallenge),
      failed: refusedAs(takenByOthers),
    });
  }

  /** One answer a question; null for those left out. Done once they are safe on this device. */
  async submitChallengeAnswers(
    id: string,
    answers: readonly unknown[],
  ): Promise<Result<Arrival> | null> {
    const { ref } = this;
    const change = { kind: 'challenge.answers', path: `${pathOf(id)}/submit`, body: { answers } };
    const answer = await runCommand(ref, answeringChallenge(id), {
      send: () => ref.read(outboxProvider).deliver(change, () => void this.refresh()),
      later: sentLaterText,
      failed: refusedAs(noLongerThere),
    });
    if (isWaiting(answer)) await this.showWaiting(id);
    return answer;
  }

  protected override publish(changes: Partial<Reading<readonly Challenge[]>>): void {
    super.publish(changes);
    if (changes.known) void this.dropVainAnswers(changes.known.value);
  }

  /** What was sent, or can be no more, would else stay begun on this device for ever. */
  private async dropVainAnswers(listed: readonly Challenge[]): Promise<void> {
    const { ref } = this;
    const accountId = accountIdOf(ref.read(sessionProvider));
    for (const id of begunDrafts(ref.read(ownPrefs), draftName)) {
      const known = listed.find((one) => one.id === id);
      // The list is only the first of them.
      const answer = known ? Ok(known) : await this.ask(id);
      if (!ref.alive) return;
      const isOver =
        answer.is === 'Ok' ? !isPlayable(answer.value, accountId) : isUnknown(answer.failure);
      if (isOver) ref.control(begunAnswers(id)).write(noAnswers);
    }
  }

  private ask(id: string): Promise<Result<Challenge>> {
    return this.ref.read(apiClientProvider).getFresh(pathOf(id), readChallenge);
  }

  /** Nobody is asked again what they have answered, also when the application begins anew. */
  private async showWaiting(id: string): Promise<void> {
    const reads = this.ref.read(storedReads);
    const answered = { questions: [], isWaiting: true };
    const marked = (one: unknown) =>
      mapOrEmpty(one).id === id ? { ...mapOrEmpty(one), ...answered } : one;
    this.update((all) => all.map((one) => (one.id === id ? { ...one, ...answered } : one)));
    await reads.amend(pathOf(id), marked);
    await reads.amend(buildQueryPath(list.path, list.query), (all) =>
      Array.isArray(all) ? all.map(marked) : all,
    );
  }
}

export const challengesProvider = provider(
  'challengesProvider',
  controller(() => new ChallengesController()),
  { auto: true },
);

export const challengeProvider = family(
  'challengeProvider',
  reading((_, id: string) => ({ path: pathOf(id), read: readChallenge, isFresh: true })),
  { auto: true },
);
