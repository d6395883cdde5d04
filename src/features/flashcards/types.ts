import type { CardRow } from '../../core/data/tables/schema';
import { ReviewDeck } from '../../core/models/card-kinds';
import type { ReviewGrade } from '../../core/models/flashcards';
import { JlptLevel } from '../../core/models/jlpt-level';
import { enumeration } from '../../core/records/enumeration';
import { flag, initial, int, optional, text, time, type OneOf } from '../../core/records/kinds';
import { record } from '../../core/records/record';
import type { Time } from '../../core/records/time';
import { utcDayWindow } from '../../core/records/utc-day';
import type { CardContent } from './kinds/card-content';

export const ReviewMode = enumeration('ReviewMode', ['scheduled', 'cram', 'browse']);
export type ReviewMode = OneOf<typeof ReviewMode>;

/** Which cards a cram session takes from its deck. */
export const CramScope = enumeration('CramScope', ['all', 'leeches', 'level']);
export type CramScope = OneOf<typeof CramScope>;

/** A card of the learner, and what it shows. */
export interface StudyCard {
  readonly content: CardContent;
  readonly card: CardRow;
}

/** How many new cards may still come in today. */
export class NewCardAllowance extends record('NewCardAllowance', {
  perDay: int,
  remainingToday: int,
  resetsAt: time,
}) {
  spent(): this {
    return this.copy({ remainingToday: Math.max(this.remainingToday - 1, 0) });
  }

  /** After a first grade that was taken back. */
  regained(): this {
    return this.copy({ remainingToday: Math.min(this.remainingToday + 1, this.perDay) });
  }

  refilled(resetsAt: Time): this {
    return this.copy({ remainingToday: this.perDay, resetsAt });
  }

  /** A hub that was loaded before midnight still has yesterday's. */
  at(now: Time): this {
    return now < this.resetsAt ? this : this.refilled(utcDayWindow(now).end);
  }
}

/** What a hub asks a session for. */
export class ReviewLaunchRequest extends record('ReviewLaunchRequest', {
  deck: ReviewDeck,
  mode: ReviewMode,
  /** Of words and kana. Without one no new cards come in: so it is in cram sessions. */
  newCardAllowance: optional(NewCardAllowance),
  grammarAllowance: optional(NewCardAllowance),
  reverseEnabled: initial(flag, false),
  scope: initial(CramScope, 'all'),
  level: optional(JlptLevel),
  /** The card to show first. */
  leadCardKey: optional(text),
}) {}

/** A grade that was given, with all that taking it back needs. */
export interface GradedReview {
  /** The card as it was before. */
  readonly previousRow: CardRow;
  readonly grade: ReviewGrade;
  readonly mode: ReviewMode;
  readonly clientMutationId: string;
  /** By the device's clock: it tells how long an undo is offered. */
  readonly gradedAt: Time;
  readonly leech: boolean;
  readonly newlyMastered: boolean;
}
