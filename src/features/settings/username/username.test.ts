/*
 * Checks the username rules and the text chosen for each refusal, both without a server or a
 * rendered form.
 */
import { expect, test } from 'vitest';

import { ApiFailure } from '../../../core/network/failure';
import { checkUsername, UsernameFormState } from './username-controller';
import { usernameMessage } from './username-messages';

// "ab" and 21 letters lie just outside the limits of 3 and 20, and "abc" just inside the lower
// one.
test.each([
  ['', 'empty'],
  ['ab', 'tooShort'],
  ['abc', null],
  ['dewi_99', null],
  ['Dewi', 'shape'],
  ['a'.repeat(21), 'tooLong'],
])('the name %j: %s', (name, problem) => expect(checkUsername(name)).toBe(problem));

/**
 * Months count from 0 here, so 2 is March: 7 March 2026, 15:00 local time.
 */
const may = new Date(2026, 2, 7, 15).getTime();
test.each([
  [ApiFailure.badRequest({ code: 'USERNAME_BLACKLISTED' }), "That username isn't available."],
  [ApiFailure.badRequest({ code: 'OTHER' }), 'Usernames need 3–20 characters'],
  [ApiFailure.conflict(), 'That username is taken.'],
  [
    ApiFailure.rateLimited({ code: 'cooldown', resetsAt: may }),
    'Locked until Mar\u00a07,\u00a02026',
  ],
  [ApiFailure.rateLimited({ code: 'cooldown' }), "You can't change your username yet"],
  [ApiFailure.server(), "That didn't go through."],
  [ApiFailure.network({ kind: 'offline' }), 'Check your connection'],
  [null, undefined],
])('after %s: %s', (failure, text) => {
  // "dewi" is a valid name, so any message must come from the failure; with null there is none.
  const message = usernameMessage(new UsernameFormState({ value: 'dewi', failure }));
  if (text) expect(message?.en).toContain(text);
  else expect(message).toBeNull();
});
