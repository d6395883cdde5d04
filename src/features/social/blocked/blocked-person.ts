/*
 * Describes one blocked person and how to read them from JSON. The fields marked as needed are the
 * ones that the list and the unblocking rely on; the other four may be null.
 */
import { personNameOrNull } from '../../../core/models/person-name';
import { droppingReader, needed } from '../../../core/records/json/readers';
import { dateOrNull, stringOrNull, textOrNull } from '../../../core/records/json/values';
import { optional, text, time } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

/** Somebody whom the learner has blocked. */
export class BlockedPerson extends record('BlockedPerson', {
  /** Of the block, not of the person. */
  id: text,
  userId: text,
  displayName: text,
  username: optional(text),
  avatarUrl: optional(text),
  createdAt: optional(time),
  reason: optional(text),
}) {}

/**
 * displayName has a reader of its own for names, unlike the plain texts. Each field here must
 * match one of the record above, optional fields being those without `needed`.
 */
export const readBlockedPerson = droppingReader(BlockedPerson, {
  id: needed(textOrNull),
  userId: needed(textOrNull),
  displayName: needed(personNameOrNull),
  username: stringOrNull,
  avatarUrl: stringOrNull,
  createdAt: dateOrNull,
  reason: stringOrNull,
});
