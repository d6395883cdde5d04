import { mapOrEmpty, textOrNull } from '../../../core/records/json/values';

/** Refuses what does not have these texts, though the record has no use for them. */
export const carrying =
  <T>(keys: readonly string[], read: (value: unknown) => T | null) =>
  (value: unknown): T | null =>
    keys.some((key) => textOrNull(mapOrEmpty(value)[key]) === null) ? null : read(value);
