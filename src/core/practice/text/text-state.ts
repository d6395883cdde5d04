import { TypedText } from '../../models/typed-text';
import { ApiFailure } from '../../network/failure';
import { anything, initial, optional } from '../../records/kinds';
import type { PracticeState } from '../practice-controller';
import { practiceSession, type PracticeSessionState } from '../practice-session';
import { currentItem } from '../session-figures';

/** What the state of every practice with a text has. The one item of its session is the text. */
export interface TextState<Text = unknown, Verdict = unknown> extends PracticeState {
  readonly session: PracticeSessionState<Text>;
  readonly draft: TypedText;
  readonly stale: ApiFailure | null;
  readonly check: Verdict | null;
}

export function textState<Text, Verdict>(textName: string) {
  const TextSession = practiceSession<Text>(textName);
  return {
    session: initial(TextSession, new TextSession({ phase: 'loading' })),
    /** What was typed before, also by a guest who has signed in since. */
    draft: initial(TypedText, new TypedText()),
    /** Why the text is the one that this device had kept. */
    stale: optional(ApiFailure),
    check: optional(anything<Verdict>()),
  };
}

export const passageOf = <Text>({ session }: Pick<TextState<Text>, 'session'>): Text | null =>
  currentItem(session);

export const hasCheckInFlight = ({ session }: Pick<TextState, 'session'>): boolean =>
  session.submitKey !== null;

/** What was typed did not reach the server. It stays in its field. */
export const isUnsent = ({ session, check }: Pick<TextState, 'session' | 'check'>): boolean =>
  session.failure !== null && session.status === null && check === null;
