import { isoText, parseTime, type Time } from '../../src/core/records/time';
import {
  DrawLevel,
  type DrawAttemptSaved,
  type DrawSessionItem,
} from '../../src/features/writing/data/draw-records';
import type { Told } from '../shared/reply';
import type { Learner, World } from '../shared/world';

/** How much the learner sees while writing, from everything (1) to nothing (5). */
const drawLevelNumber = (level: DrawLevel): number => DrawLevel.members.indexOf(level) + 1;

interface Practised {
  readonly passCount: number;
  /** When it was written last. Older files do not know. */
  readonly writtenAt?: Time;
  readonly dueAt: string;
  readonly masteredAt: string | null;
}

const unpractised: Practised = { passCount: 0, dueAt: '', masteredAt: null };

const day = 24 * 60 * 60_000;
/** Days until a character comes back, by how often it was written well. */
const intervals = [1, 1, 2, 3, 5, 7, 10, 14, 21, 30, 30];
const passesOfLevel = 2;
const passesToMaster = passesOfLevel * DrawLevel.members.length;
const mostMistakes = 3;

/** How far a learner is with each character: two passes a level, and the fifth level masters it. */
export class WritingStanding {
  private readonly stored: { [character: string]: Practised };

  constructor(world: World, learner: Learner) {
    this.stored = world.part(learner, 'writing', () => ({}));
  }

  hasBegun = (character: string): boolean => Object.hasOwn(this.stored, character);

  /** Those that were written well at least once. */
  get written(): readonly string[] {
    return Object.keys(this.stored).filter((character) => this.find(character).passCount > 0);
  }

  /** The longest overdue first. */
  get due(): readonly string[] {
    const now = isoText(Date.now());
    return Object.entries(this.stored)
      .filter(([, { dueAt }]) => dueAt <= now)
      .sort(([, a], [, b]) => (a.dueAt < b.dueAt ? -1 : 1))
      .map(([character]) => character);
  }

  get counts() {
    const all = Object.values(this.stored);
    const mastered = all.filter(({ masteredAt }) => masteredAt !== null).length;
    return { due: this.due.length, mastered, inProgress: all.length - mastered };
  }

  of(character: string) {
    const { passCount, dueAt, masteredAt } = this.find(character);
    const late = Date.now() - (parseTime(dueAt) ?? 0);
    const dueState = late < 0 ? 'fresh' : late < day ? 'due' : 'overdue';
    const level = levelAfter(passCount);
    return {
      passCount,
      level,
      effectiveLevel: level,
      dueState: this.hasBegun(character) ? dueState : 'new',
      masteredAt,
    } satisfies Told<DrawSessionItem>;
  }

  /** One that arrives late, after another device's, counts from that one on. */
  take(character: string, mistakes: number, at: Time) {
    const before = this.find(character);
    const writtenAt = Math.max(at, before.writtenAt ?? at);
    const passed = mistakes <= mostMistakes;
    const passCount = before.passCount + (passed ? 1 : 0);
    const masteryAchieved = before.masteredAt === null && passCount >= passesToMaster;
    const pause = passed ? (intervals[passCount] ?? 30) : 1;
    const dueAt = isoText(writtenAt + pause * day);
    const masteredAt = masteryAchieved ? isoText(writtenAt) : before.masteredAt;
    this.stored[character] = { passCount, writtenAt, dueAt, masteredAt };
    const level = levelAfter(passCount);
    const leveledUp = level > levelAfter(before.passCount);
    return {
      passed,
      passCount,
      level,
      leveledUp,
      masteryAchieved,
      dueAt,
    } satisfies Told<DrawAttemptSaved>;
  }

  private find(character: string): Practised {
    return this.hasBegun(character) ? (this.stored[character] ?? unpractised) : unpractised;
  }
}

const levelAfter = (passCount: number): number =>
  Math.min(1 + Math.floor(passCount / passesOfLevel), drawLevelNumber('blind'));
