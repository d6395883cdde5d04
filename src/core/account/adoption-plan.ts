/*
 * Works out, without sending anything, what an account must be told about a guest's lessons and
 * tours. planAdoption sorts the lessons, turns each into one start request followed by its steps,
 * and compares the merged tours with those of the account. The request ids are derived from their
 * content, so planning the same progress again gives the same ids.
 */
import { sha256 } from '@noble/hashes/sha2.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';

import { text, time } from '../records/kinds';
import { record } from '../records/record';
import { uuidOf } from '../records/uuid';
import { mergeCompletedTours } from './completed-tours';
import type { GuestLessonProgress } from './guest-progress';

export interface AdoptionInput {
  readonly accountId: string;
  readonly guestProgress: ReadonlyMap<string, GuestLessonProgress>;
  /** The guided tours completed on this device, and those that the account knows of. */
  readonly localTours: ReadonlyMap<string, string>;
  readonly accountTours: ReadonlyMap<string, string>;
}

/** A request that tells the account what the guest has done. */
class AdoptionMutation extends record('AdoptionMutation', {
  kind: text,
  method: text,
  path: text,
  clientMutationId: text,
  occurredAt: time,
}) {
  toString() {
    return `AdoptionMutation(${this.kind} ${this.method} ${this.path})`;
  }
}

export interface AdoptionPlan {
  readonly mutations: readonly AdoptionMutation[];
  /**
   * Ids found in the merged tours but unknown to the account, sorted so that the order is the same
   * each time.
   */
  readonly toursToRecord: readonly string[];
  readonly mergedTours: ReadonlyMap<string, string>;
  /** The guest's lessons that the mutations stand for. */
  readonly adoptedKeys: readonly string[];
}

export function planAdoption(input: AdoptionInput): AdoptionPlan {
  const { accountId, accountTours } = input;
  const lessons = lessonsInOrder(input.guestProgress);
  const mergedTours = mergeCompletedTours(input.localTours, accountTours);
  return {
    mutations: lessons.flatMap(([, progress]) => mutationsFor(accountId, progress)),
    toursToRecord: [...mergedTours.keys()].filter((id) => !accountTours.has(id)).sort(),
    mergedTours,
    adoptedKeys: lessons.map(([key]) => key),
  };
}

/**
 * Lessons without a completed step are left out, so they yield no requests and their keys are not
 * among the adopted ones. The rest are ordered by key.
 */
const lessonsInOrder = (lessons: AdoptionInput['guestProgress']) =>
  [...lessons]
    .filter(([, { completedSteps }]) => completedSteps.size > 0)
    .sort(([a], [b]) => (a < b ? -1 : 1));

function mutationsFor(
  accountId: string,
  { lessonId, completedSteps }: GuestLessonProgress,
): readonly AdoptionMutation[] {
  // Sorted as numbers: step 2 comes before step 10, which a sort as text would reverse.
  const steps = [...completedSteps].sort(([a], [b]) => a - b);
  const lesson = `/api/learn/lessons/${encodeURIComponent(lessonId)}`;
  const mutation = (kind: string, path: string, step: number | null, occurredAt: number) =>
    new AdoptionMutation({
      kind,
      method: 'POST',
      path: lesson + path,
      clientMutationId: guestAdoptKey(accountId, lessonId, step),
      occurredAt,
    });
  // The lesson starts at the time of its lowest-numbered step. Lessons without steps were filtered
  // out earlier, so the 0 is not reached through planAdoption.
  const startedAt = steps[0]?.[1] ?? 0;
  return [
    mutation('guest.lesson.start', '/start', null, startedAt),
    ...steps.map(([step, at]) =>
      mutation('guest.lesson.step', `/steps/${step}/complete`, step, at),
    ),
  ];
}

/** The same on every device and at every attempt, so that a repeated adoption changes nothing. */
export function guestAdoptKey(accountId: string, lessonId: string, step: number | null): string {
  // Step 2 of lesson a1 for account u1 ends in "u1:a1:2", the start in "u1:a1:start". Step 0 stays
  // "0", because ?? replaces just null and undefined. Changing this format changes the ids, and a
  // repeated adoption would no longer match the earlier one.
  const name = `velunkora:guest-adopt:${accountId}:${lessonId}:${step ?? 'start'}`;
  // A UUID holds 16 bytes, so the first half of the 32-byte hash is used.
  return uuidOf(sha256(utf8ToBytes(name)).slice(0, 16), 5);
}
