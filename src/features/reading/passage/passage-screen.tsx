import { useEffect, useRef, useState, type RefObject } from 'react';

import { isSignedOut } from '../../../core/account/account';
import { sessionProvider } from '../../../core/account/session';
import { Button } from '../../../core/design/components/button';
import { ErrorStateView } from '../../../core/design/components/error-state';
import { KumikoBand } from '../../../core/design/components/kumiko-band';
import { StaleNote } from '../../../core/design/components/stale-note';
import { quizIcon, spellcheckIcon } from '../../../core/design/icons/catalogue';
import { useInSight } from '../../../core/design/in-sight';
import { to } from '../../../core/places';
import { GuestPracticeBanner } from '../../../core/practice/guest-notices';
import { goToSignIn } from '../../../core/practice/navigation';
import { framedSession, PracticeFrame } from '../../../core/practice/practice-frame';
import { PracticeStatusView } from '../../../core/practice/practice-status-notice';
import { usePracticeRecovery } from '../../../core/practice/recovery';
import { useRouter } from '../../../core/router/context';
import { useNotifier, useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import type { ReadingPassage } from '../data/passage';
import { ComprehensionSection } from './comprehension-section';
import { useGlideTo } from './glide-to';
import { passageControllerProvider, type PassageController } from './passage-controller';
import { PassageDisplayBar, usePassageLook, type PassageLookChoice } from './passage-display-bar';
import { hasCheckInFlight, passageOf, type PassageState } from './passage-state';
import { PassageTextView } from './passage-text';
import { countWordTokens } from './passage-words';
import { ReadingInputCard } from './reading-input-card';
import { ReadingResultView } from './reading-result-view';

import styles from './passage.module.css';

/** A text to read, to be typed as it is read, and to answer questions about. */
export function PassageScreen({ params: { id } }: { params: { readonly id: string } }) {
  const t = useText();
  const router = useRouter();
  const [state, passage] = useNotifier(passageControllerProvider(id));
  const text = passageOf(state);
  const look = usePassageLook(text?.level ?? 'n5');
  // Not a state: what is typed must not draw the text anew.
  const typed = useRef(state.typed);
  const [hasInput, setHasInput] = useState(state.typed.trim() !== '');
  const type = (next: string) => {
    typed.current = next;
    passage.keepTyped(next);
    setHasInput(next.trim() !== '');
  };
  const questions = useRef<HTMLDivElement>(null);
  const leavePassage = () => (router.canPop ? router.pop() : router.go(to('/reading')));
  const retry = () => passage.retry(typed.current);
  const recover = usePracticeRecovery({
    dismiss: () => passage.dismiss(),
    retry,
    restart: retry,
    goBack: leavePassage,
  });
  const { session } = state;
  const replaces = session.status?.placement === 'screen' && (!text || session.phase === 'halted');
  return (
    <PracticeFrame
      {...framedSession(session)}
      total={0}
      status={replaces ? null : session.status}
      failure={text && !replaces ? session.failure : null}
      confirmLeave={hasInput && !state.check}
      title={t('Reading', 'Membaca')}
      announcement={useAnnouncement(state)}
      onRecovery={recover}
      onExit={leavePassage}
      footer={
        text && (
          <div className={styles.footer}>
            <PassageDisplayBar level={text.level} look={look} />
            <PassageActionButton
              state={state}
              hasInput={hasInput}
              onCheck={() => void passage.submitReading(typed.current)}
              questions={questions}
            />
          </div>
        )
      }
    >
      {replaces && session.status ? (
        <PracticeStatusView shape={session.status} onRecovery={recover} />
      ) : text ? (
        <PassagePageBody
          text={text}
          state={state}
          passage={passage}
          look={look}
          typed={typed}
          onType={type}
          questions={questions}
        />
      ) : (
        session.failure &&
        !session.status && <ErrorStateView failure={session.failure} onRetry={retry} />
      )}
    </PracticeFrame>
  );
}

interface BodyProps {
  readonly text: ReadingPassage;
  readonly state: PassageState;
  readonly passage: PassageController;
  readonly look: PassageLookChoice;
  readonly typed: RefObject<string>;
  readonly onType: (typed: string) => void;
  readonly questions: RefObject<HTMLDivElement | null>;
}

function PassagePageBody({ text, state, passage, look, typed, onType, questions }: BodyProps) {
  const router = useRouter();
  const isGuest = useWatch(sessionProvider, isSignedOut);
  const [highlighted, setHighlighted] = useState<number | null>(null);
  const highlight = useRef<HTMLLIElement>(null);
  const glideTo = useGlideTo();
  const toggleHighlightedParagraph = (index: number) =>
    setHighlighted(index === highlighted ? null : index);
  useEffect(() => {
    if (highlighted !== null) glideTo(highlight.current);
    // eslint-disable-next-line react/exhaustive-deps -- only when another paragraph is marked
  }, [highlighted]);
  return (
    <div className={styles.body}>
      {state.stale && <StaleNote cause={state.stale} onRetry={() => void passage.freshen()} />}
      {isGuest && <GuestPracticeBanner onSignIn={() => goToSignIn(router)} />}
      <PassageTextView passage={text} highlighted={highlighted} highlight={highlight} {...look} />
      <KumikoBand weight="hair" height={20} />
      {state.check ? (
        <ReadingResultView
          result={state.check}
          isGuest={isGuest}
          onRetry={() => passage.readPassageAgain()}
        />
      ) : (
        <ReadingInputCard
          typed={typed.current}
          wordCount={countWordTokens(text)}
          enabled={!hasCheckInFlight(state)}
          onType={onType}
        />
      )}
      <div ref={questions}>
        <ComprehensionSection
          state={state}
          passage={passage}
          onShowEvidence={toggleHighlightedParagraph}
        />
      </div>
    </div>
  );
}

/** The one next step, under the thumb. */
function PassageActionButton({
  state,
  hasInput,
  onCheck,
  questions,
}: {
  state: PassageState;
  hasInput: boolean;
  onCheck: () => void;
  questions: RefObject<HTMLDivElement | null>;
}) {
  const t = useText();
  const glideTo = useGlideTo();
  const isThere = useInSight(questions);
  if (!state.check) {
    return (
      hasInput && (
        <Button wide icon={spellcheckIcon} busy={hasCheckInFlight(state)} onTap={onCheck}>
          {t('Check', 'Periksa')}
        </Button>
      )
    );
  }
  if (state.questions.length === 0 || state.comprehension || isThere) return null;
  return (
    <Button wide icon={quizIcon} onTap={() => glideTo(questions.current)}>
      {t('Go to the questions', 'Lanjut ke pertanyaan')}
    </Button>
  );
}

function useAnnouncement({ check }: PassageState): string | null {
  const t = useText();
  if (!check) return null;
  const { correctCount, totalTokens } = check;
  return t(
    `${correctCount} of ${totalTokens} words matched`,
    `${correctCount} dari ${totalTokens} kata cocok`,
  );
}
