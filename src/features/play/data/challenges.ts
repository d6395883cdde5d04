import { apiClientProvider } from '../../../core/account/api';
import { family, provider } from '../../../core/account/provider';
import { Reader, reading } from '../../../core/data/reading';
import { runCommand } from '../../../core/design/overlay/command';
import { JlptLevel } from '../../../core/models/jlpt-level';
import type { Result } from '../../../core/network/failure';
import { enumeration } from '../../../core/records/enumeration';
import { fieldsReader, ifPresent, listIfPresent, or } from '../../../core/records/json/readers';
import { requireText } from '../../../core/records/json/required';
import {
  mapOrEmpty,
  readJsonInt,
  textOrNull,
  type JsonObject,
} from '../../../core/records/json/values';
import type { OneOf } from '../../../core/records/kinds';
import { controller } from '../../../core/state/notifier';
import { both } from '../../../core/text/language';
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
  readonly questions: readonly JsonObject[];
}

const playerFields = fieldsReader<ChallengePlayer>({
  id: or(textOrNull, ''),
  displayName: or(textOrNull, ''),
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
});
export const readChallenge = (value: unknown): Challenge => challengeFields(mapOrEmpty(value));

/** The learner's own result; null until they have answered. */
export const ownScoreOf = (challenge: Challenge, accountId: string | null): number | null => {
  const { challenger, challengee, challengerScore, challengeeScore } = challenge;
  if (challenger.id === accountId) return challengerScore;
  return challengee?.id === accountId ? challengeeScore : null;
};

const pathOf = (id: string) => `/api/versus/challenge/${encodeURIComponent(id)}`;

/** Names of the commands, for `useIsBusy`. */
export const sendingChallenge = 'challenge';
export const answeringChallenge = (id: string): string => `challenge:${id}`;

class ChallengesController extends Reader<readonly Challenge[], void> {
  constructor() {
    super(() => ({
      path: '/api/versus/challenges',
      query: { type: 'all', page: 1, pageSize: 10 },
      read: (data) => listIfPresent(readChallenge)(data),
      isFresh: true,
    }));
  }

  async sendChallenge(mode: VersusMode, level: JlptLevel): Promise<void> {
    const what = { mode: VersusMode.wire[mode], jlptLevel: JlptLevel.wire[level] };
    const api = this.ref.read(apiClientProvider);
    await runCommand(this.ref, sendingChallenge, {
      send: () => api.postJson('/api/versus/challenge', readChallenge, what),
      failed: both(
        'You already have 5 challenges nobody has accepted yet.',
        'Sudah ada 5 tantanganmu yang belum diterima.',
      ),
    });
    await this.refresh();
  }

  /** Takes up what was open to anyone. */
  acceptChallenge(id: string): Promise<Result<Challenge> | null> {
    const api = this.ref.read(apiClientProvider);
    return runCommand(this.ref, answeringChallenge(id), {
      send: () => api.postJson(`${pathOf(id)}/accept`, readChallenge),
    });
  }

  /** One answer a question; null for those left out. */
  submitChallengeAnswers(
    id: string,
    answers: readonly unknown[],
  ): Promise<Result<Challenge> | null> {
    const api = this.ref.read(apiClientProvider);
    return runCommand(this.ref, answeringChallenge(id), {
      send: () => api.postJson(`${pathOf(id)}/submit`, readChallenge, { answers }),
      failed: both("That didn't go through, try again", 'Belum berhasil, coba lagi'),
    });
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
