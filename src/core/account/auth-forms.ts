import { ApiFailure, Ok, type Result } from '../network/failure';
import { enumeration } from '../records/enumeration';
import { flag, initial, int, optional, text, type OneOf } from '../records/kinds';
import { record } from '../records/record';
import { FormController } from '../state/form';
import { controller } from '../state/notifier';
import { provider } from '../state/provider';
import { credentialsRepositoryProvider } from './credentials-repository';
import { sessionProvider } from './session';

const FormProblem = enumeration('FormProblem', [
  'missing',
  'malformedEmail',
  'tooShort',
  'mismatch',
]);
type FormProblem = OneOf<typeof FormProblem>;

export class AuthFormState extends record('AuthFormState', {
  isSubmitting: initial(flag, false),
  isDone: initial(flag, false),
  problem: optional(FormProblem),
  /** The same problem is told again to who sends the form again. */
  tries: initial(int, 0),
  failure: optional(ApiFailure),
  /** What the server wants to say beside the finished form. */
  notice: optional(text),
}) {}

abstract class AuthForm extends FormController<AuthFormState> {
  build(): AuthFormState {
    return new AuthFormState();
  }

  /** `send` gives the notice, if there is one. */
  protected async submitForm(
    problem: FormProblem | null,
    send: () => Promise<Result<string | null>>,
  ): Promise<void> {
    if (!this.isOpen) return;
    this.change({ problem, tries: this.state.tries + 1 });
    if (!problem) await this.submitOnce(send, (notice) => ({ notice }));
  }

  protected get credentials() {
    return this.ref.read(credentialsRepositoryProvider);
  }
}

class PasswordSignInForm extends AuthForm {
  submit(email: string, password: string): Promise<void> {
    const { ref } = this;
    const problem = password === '' ? 'missing' : checkEmail(email);
    return this.submitForm(problem, async () => {
      const answer = await this.credentials.signInWithPassword(email.trim(), password);
      if (answer.is === 'Err') return answer;
      // Whoever has left the form meanwhile does not expect to be signed in.
      if (!ref.alive) return Ok(null);
      return ref.control(sessionProvider).acceptSessionToken(answer.value);
    });
  }
}

class PasswordResetRequestForm extends AuthForm {
  submit(email: string): Promise<void> {
    return this.submitForm(checkEmail(email), async () => {
      const answer = await this.credentials.requestPasswordReset(email.trim());
      return answer.is === 'Ok' ? Ok(answer.value.resetUrl) : answer;
    });
  }
}

class PasswordResetForm extends AuthForm {
  submit(token: string | null, password: string, confirmation: string): Promise<void> {
    const problem = token ? checkNewPassword(password, confirmation) : 'missing';
    return this.submitForm(problem, () => this.credentials.resetPassword(token ?? '', password));
  }
}

class EmailVerificationForm extends AuthForm {
  verify(token: string | null): Promise<void> {
    const { ref } = this;
    return this.submitForm(token ? null : 'missing', async () => {
      const answer = await this.credentials.verifyEmail(token ?? '');
      if (answer.is === 'Ok') await ref.control(sessionProvider).refreshAccount();
      return answer;
    });
  }
}

function checkEmail(email: string): FormProblem | null {
  if (email.trim() === '') return 'missing';
  return isValidEmail(email) ? null : 'malformedEmail';
}

/** Refuses only what is surely a slip of the finger; the server knows the rest. */
export function isValidEmail(text: string): boolean {
  const email = text.trim();
  const [name, domain = '', ...more] = email.split('@');
  const isComplete = name !== '' && domain.includes('.') && more.length === 0;
  return isComplete && !/^\.|\.$/.test(domain) && !/\s/.test(email);
}

export function checkNewPassword(password: string, confirmation: string): FormProblem | null {
  if (password === '') return 'missing';
  if (password.length < 8) return 'tooShort';
  return password === confirmation ? null : 'mismatch';
}

export const passwordSignInProvider = provider(
  'passwordSignInProvider',
  controller(() => new PasswordSignInForm()),
  { auto: true },
);
export const passwordResetRequestFormProvider = provider(
  'passwordResetRequestFormProvider',
  controller(() => new PasswordResetRequestForm()),
  { auto: true },
);
export const passwordResetFormProvider = provider(
  'passwordResetFormProvider',
  controller(() => new PasswordResetForm()),
  { auto: true },
);
export const emailVerificationProvider = provider(
  'emailVerificationProvider',
  controller(() => new EmailVerificationForm()),
  { auto: true },
);
