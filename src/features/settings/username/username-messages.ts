/*
 * Chooses the text under the username field. A refusal from the server comes first, then what
 * checkUsername finds in the draft, and null means that nothing is shown. The texts are pairs in
 * both languages, and the caller picks one.
 */
import { refusalText } from '../../../core/design/overlay/command';
import type { ApiFailure } from '../../../core/network/failure';
import type { Time } from '../../../core/records/time';
import { shortDate } from '../../../core/text/format';
import { both, type Both } from '../../../core/text/language';
import { checkUsername, type UsernameFormState } from './username-controller';

const rules = both(
  'Usernames need 3–20 characters, using only letters, numbers or underscores.',
  'Nama pengguna harus 3–20 karakter, hanya huruf, angka, atau garis bawah.',
);

/** What stands under the field; null while nothing is wrong. */
export function usernameMessage({ value, failure }: UsernameFormState): Both | null {
  if (failure) return usernameFailureMessage(failure);
  const problem = checkUsername(value);
  // An empty field is not scolded, though it cannot be submitted either. The other problems share
  // one text: "ab" is too short and gets the full rules.
  return problem === null || problem === 'empty' ? null : rules;
}

/**
 * Only refusals that concern the name or its lock have words here; the rest get the general
 * refusalText. A bad request with any code but USERNAME_BLACKLISTED is put down to the rules.
 */
function usernameFailureMessage(failure: ApiFailure): Both {
  if (failure.is === 'badRequest') {
    return failure.code === 'USERNAME_BLACKLISTED' ? unavailable : rules;
  }
  if (failure.is === 'conflict') return taken;
  if (failure.is !== 'rateLimited') return refusalText(failure);
  const { resetsAt } = failure;
  // Without a reset time no date can be named, so the text says only that it is too early.
  return resetsAt === null ? locked : lockedUntil(resetsAt);
}

export const lockedUntil = (time: Time): Both =>
  both(`Locked until ${shortDate(time, 'en')}`, `Terkunci sampai ${shortDate(time, 'id')}`);

const unavailable = both(
  "That username isn't available. Try another one.",
  'Nama pengguna itu tidak bisa dipakai. Coba yang lain.',
);
const taken = both(
  'That username is taken. Try another one.',
  'Nama pengguna ini sudah dipakai. Coba yang lain.',
);
const locked = both("You can't change your username yet", 'Nama pengguna belum bisa diganti');
