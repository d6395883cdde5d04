import { apiClientProvider } from '../../../core/account/api';
import { family } from '../../../core/account/provider';
import { Reader, reading } from '../../../core/data/reading';
import { runCommand } from '../../../core/design/overlay/command';
import { parseJlptLevel, type JlptLevel } from '../../../core/models/jlpt-level';
import { personNameOrNull } from '../../../core/models/person-name';
import { ignoreData } from '../../../core/network/client';
import { fieldsReader, ifPresent, listIfPresent, or } from '../../../core/records/json/readers';
import { requireText } from '../../../core/records/json/required';
import {
  isTrue,
  mapOrEmpty,
  readJsonInt,
  readJsonIntOrZero,
  textOrNull,
} from '../../../core/records/json/values';
import { controller } from '../../../core/state/notifier';
import { both } from '../../../core/text/language';

export type TournamentStatus = 'registration' | 'active' | 'completed';

export interface TournamentSummary {
  readonly id: string;
  /** As the server says it: a `TournamentStatus`, and perhaps others. */
  readonly status: string;
  readonly jlptLevel: JlptLevel | null;
  readonly participantCount: number;
  readonly maxParticipants: number;
  readonly isRegistered: boolean;
}

/** Two who play against each other. Their names are unknown until those before them have played. */
export interface TournamentMatchup {
  readonly player1Id: string | null;
  readonly player1Name: string | null;
  readonly player1Score: number | null;
  readonly player2Id: string | null;
  readonly player2Name: string | null;
  readonly player2Score: number | null;
  readonly winnerId: string | null;
  /** The first goes on without playing. */
  readonly bye: boolean;
}

export interface TournamentRound {
  readonly roundNumber: number;
  readonly matchups: readonly TournamentMatchup[];
}

export interface TournamentDetail {
  readonly tournament: TournamentSummary;
  readonly rounds: readonly TournamentRound[];
}

const summaryFields = fieldsReader<TournamentSummary>({
  id: or(textOrNull, ''),
  status: or(textOrNull, 'registration'),
  jlptLevel: parseJlptLevel,
  participantCount: readJsonIntOrZero,
  maxParticipants: readJsonIntOrZero,
  isRegistered: isTrue,
});
export const readTournamentSummary = (value: unknown): TournamentSummary =>
  summaryFields(mapOrEmpty(value));

const matchupFields = fieldsReader<TournamentMatchup>({
  player1Id: textOrNull,
  player1Name: personNameOrNull,
  player1Score: readJsonInt,
  player2Id: textOrNull,
  player2Name: personNameOrNull,
  player2Score: readJsonInt,
  winnerId: ifPresent(requireText),
  bye: isTrue,
});
const roundFields = fieldsReader<TournamentRound>({
  roundNumber: readJsonIntOrZero,
  matchups: listIfPresent((value) => matchupFields(mapOrEmpty(value))),
});
const detailFields = fieldsReader<Pick<TournamentDetail, 'rounds'>>({
  rounds: listIfPresent((value) => roundFields(mapOrEmpty(value))),
});

const pathOf = (id: string) => `/api/versus/tournament/${encodeURIComponent(id)}`;

export const tournamentsProvider = family(
  'tournamentsProvider',
  reading((_, status: TournamentStatus) => ({
    path: '/api/versus/tournaments',
    query: { status, page: 1, pageSize: 10 },
    read: (data) => listIfPresent(readTournamentSummary)(data),
    isFresh: true,
  })),
  { auto: true },
);

/** The name of the command, for `useIsBusy`. */
export const registering = (tournamentId: string): string => `tournament:${tournamentId}`;

const notRegistered = both(
  "Registration didn't go through, so try again",
  'Pendaftaran belum berhasil, jadi coba lagi',
);
const isClosed = both(
  'Registration for this tournament has closed.',
  'Pendaftaran turnamen ini sudah ditutup.',
);
const notWithdrawn = both(
  "Withdrawing didn't go through, so try again",
  'Pengunduran diri belum berhasil, jadi coba lagi',
);
const hasBegun = both(
  "This tournament has begun, so you can't withdraw anymore.",
  'Turnamen ini sudah mulai, jadi kamu tidak bisa undur diri lagi.',
);

class TournamentController extends Reader<TournamentDetail, string> {
  constructor() {
    super((_, id) => ({
      path: pathOf(id),
      read: (data) => ({
        tournament: readTournamentSummary(data),
        rounds: detailFields(mapOrEmpty(data)).rounds,
      }),
      isFresh: true,
    }));
  }

  async registerForTournament(): Promise<void> {
    const api = this.ref.read(apiClientProvider);
    await runCommand(this.ref, registering(this.key), {
      send: () => api.postJson(`${pathOf(this.key)}/register`, ignoreData),
      failed: ({ is }) => (is === 'conflict' ? isClosed : notRegistered),
    });
    await this.refresh();
  }

  async withdrawFromTournament(): Promise<void> {
    const api = this.ref.read(apiClientProvider);
    await runCommand(this.ref, registering(this.key), {
      send: () => api.deleteJson(`${pathOf(this.key)}/register`, ignoreData),
      failed: ({ is }) => (is === 'conflict' ? hasBegun : notWithdrawn),
    });
    await this.refresh();
  }
}

export const tournamentDetailProvider = family(
  'tournamentDetailProvider',
  controller(() => new TournamentController()),
  { auto: true },
);

export interface OwnMatchReply {
  readonly matchId: string;
}

const ownMatchFields = fieldsReader<OwnMatchReply>({ matchId: or(textOrNull, '') });

/** The id of the match that waits for the learner; null for none. */
export const myTournamentMatchProvider = family(
  'myTournamentMatchProvider',
  reading((_, id: string) => ({
    path: `${pathOf(id)}/my-match`,
    read: (data) => (data === null ? null : ownMatchFields(mapOrEmpty(data)).matchId),
    isFresh: true,
  })),
  { auto: true },
);
