import { filledOrNull, textOrNull } from '../records/json/values';

/** Marks that turn the direction of a text, also of the sentence in which a name stands. */
const turning = /[\u202a-\u202e\u2066-\u2069]/g;

/** For a sentence of the server in which a name may stand. */
export const withoutTurning = (text: string): string => text.replace(turning, '');

/** How people call themselves. Null for a name that nobody would see. */
export const personNameOrNull = (value: unknown): string | null =>
  filledOrNull(withoutTurning(textOrNull(value) ?? ''));
