/*
 * Holds the draft of a new username and sends it to the server. The editor writes each change
 * through updateUsernameDraft, and submitUsername checks the draft again before it sends anything.
 * The same checkUsername serves the editor's button and the message under the field, so all three
 * agree on what is valid.
 */
import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import { sessionProvider } from '../../../core/account/session';
import { ignoreData } from '../../../core/network/client';
import { ApiFailure } from '../../../core/network/failure';
import { flag, initial, optional, text } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { FormController } from '../../../core/state/form';
import { controller } from '../../../core/state/notifier';

/** What is wrong with a name before the server has seen it. */
export type UsernameProblem = 'empty' | 'tooShort' | 'tooLong' | 'shape';

export const longestUsername = 20;

/**
 * The first problem found wins, and the order matters: an empty name is told apart from a short
 * one so that no error needs to show before anybody has typed. "Dewi" passes both lengths and
 * fails only on its capital.
 */
export function checkUsername(name: string): UsernameProblem | null {
  if (name === '') return 'empty';
  if (name.length < 3) return 'tooShort';
  if (name.length > longestUsername) return 'tooLong';
  return /^[a-z0-9_]+$/.test(name) ? null : 'shape';
}

export class UsernameFormState extends record('UsernameFormState', {
  value: initial(text, ''),
  isSubmitting: initial(flag, false),
  /** Why the last name was refused. */
  failure: optional(ApiFailure),
  isDone: initial(flag, false),
}) {}

class UsernameController extends FormController<UsernameFormState> {
  build(): UsernameFormState {
    return new UsernameFormState();
  }

  updateUsernameDraft(value: string): void {
    // A refusal belongs to the name that was sent, so it goes with the first change to it.
    this.change({ value, failure: null });
  }

  async submitUsername(): Promise<void> {
    const { ref } = this;
    const { value: username } = this.state;
    if (checkUsername(username)) return;
    await this.submitOnce(async () => {
      const api = ref.read(apiClientProvider);
      const answer = await api.patchJson('/api/user/username', ignoreData, { username });
      // The new name reaches the session by reading the account again. This is awaited before the
      // answer is handed on, and a refused name skips it.
      if (answer.is === 'Ok') await ref.control(sessionProvider).refreshAccount();
      return answer;
    });
  }
}

/** Each opening of the editor begins anew. */
export const usernameControllerProvider = provider(
  'usernameControllerProvider',
  controller(() => new UsernameController()),
  { auto: true },
);
