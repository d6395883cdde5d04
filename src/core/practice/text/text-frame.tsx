/*
 * Lays out the page of one practice text from the state of its controller. The session decides
 * what fills the body: a status that takes the whole screen, the text with its notes above it, or
 * only a failure. Recovery from the frame and from the status view runs through one handler, which
 * hands the typed text back to the controller on a retry. That text sits in a ref, so typing need
 * not draw this page again.
 */
import type { ReactNode } from 'react';

import { isSignedOut } from '../../account/account';
import { sessionProvider } from '../../account/session';
import { ErrorStateView } from '../../design/components/error-state';
import { StaleNote } from '../../design/components/stale-note';
import { useRouter } from '../../router/context';
import { useWatch } from '../../state/react';
import { answersAreKept } from '../../text/saved-here';
import { GuestPracticeBanner } from '../guest-notices';
import { goToSignIn } from '../navigation';
import { framedSession, PracticeFrame, type PracticeFrameProps } from '../practice-frame';
import { PracticeStatusView } from '../practice-status-notice';
import { usePracticeRecovery } from '../recovery';
import type { AnyTextController } from './text-controller';
import { isUnsent, passageOf, type TextState } from './text-state';
import type { TypedField } from './typed-field';

import styles from './text-frame.module.css';

interface TextFrameProps<Text> extends Pick<
  PracticeFrameProps,
  'title' | 'announcement' | 'confirmLeave'
> {
  readonly state: TextState<Text>;
  readonly page: Pick<AnyTextController, 'retry' | 'dismiss' | 'freshen'>;
  readonly typed: TypedField;
  /** Where the texts are chosen. */
  readonly shelf: string;
  /**
   * Called whenever there is a passage, even while a status stands in the place of the children.
   */
  readonly footer: (passage: Text) => ReactNode;
  readonly children: (passage: Text) => ReactNode;
}

/** The page of one text: what hinders it stands above, and whatever happens, what is typed stays. */
export function TextFrame<Text>({
  state,
  page,
  typed,
  shelf,
  footer,
  children,
  ...frame
}: TextFrameProps<Text>) {
  const router = useRouter();
  const isGuest = useWatch(sessionProvider, isSignedOut);
  const leave = () => router.popOrGo(shelf);
  // Reads the ref when it is called, so a retry hands on what stands in the field then, not what
  // stood there at the last drawing.
  const retry = () => page.retry(typed.text.current);
  // A restart does the same as a retry, so it carries the typed text along too.
  const recover = usePracticeRecovery({
    dismiss: () => page.dismiss(),
    retry,
    restart: retry,
    goBack: leave,
  });
  const { session, stale } = state;
  const passage = passageOf(state);
  // A status meant for the whole screen gets it only without a text or in a halted session.
  // Otherwise it goes to the frame, and the children stay mounted below it.
  const replaces =
    session.status?.placement === 'screen' && (!passage || session.phase === 'halted');
  // A failure is told in one place at a time. The frame gets it when a text is shown, except where
  // `isUnsent` holds, which is the case that `UnsentNotice` covers. Without a text
  // `ErrorStateView` shows it, unless there is a status.
  return (
    <PracticeFrame
      {...framedSession(session)}
      {...frame}
      total={0}
      status={replaces ? null : session.status}
      failure={passage && !replaces && !isUnsent(state) ? session.failure : null}
      onRecovery={recover}
      onExit={leave}
      whenLeft={answersAreKept}
      footer={passage && footer(passage)}
    >
      {replaces && session.status ? (
        <PracticeStatusView shape={session.status} onRecovery={recover} />
      ) : passage ? (
        <div className={styles.body}>
          {stale && <StaleNote cause={stale} onRetry={() => void page.freshen()} />}
          {isGuest && <GuestPracticeBanner onSignIn={() => goToSignIn(router)} />}
          {children(passage)}
        </div>
      ) : (
        session.failure &&
        !session.status && <ErrorStateView failure={session.failure} onRetry={retry} />
      )}
    </PracticeFrame>
  );
}
