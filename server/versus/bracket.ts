import type { JlptLevel } from '../../src/core/models/jlpt-level';
import type { Time } from '../../src/core/records/time';

export interface Entrant {
  readonly id: string;
  readonly name: string;
  readonly isBot: boolean;
}

/** Two of them, unknown as long as those before them play. */
export interface Pairing {
  readonly players: (Entrant | null)[];
  /** How it ends unless it is played, and when. Nobody is told before it is over. */
  outcome: { readonly winnerId: string; readonly scores: readonly (number | null)[] } | null;
  endsAt: Time;
  isOver: boolean;
  /** Its players know that it waits for them. */
  isTold?: boolean;
}

/** Knock-out: who loses is out. `rounds` is empty until the places are taken. */
export interface Tournament {
  readonly id: string;
  readonly level: JlptLevel;
  entrants: readonly Entrant[];
  startsAt: Time | null;
  rounds: readonly (readonly Pairing[])[];
}
