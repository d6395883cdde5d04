import { useEffect, useRef, useState, type RefObject } from 'react';

import { isSignedOut } from '../../../core/account/account';
import { sessionProvider } from '../../../core/account/session';
import { Button } from '../../../core/design/components/button';
import { ErrorStateView } from '../../../core/design/components/error-state';
import { StaysInSight } from '../../../core/design/components/in-sight';
import { Note } from '../../../core/design/components/note';
import { percentFromFraction } from '../../../core/design/components/score';
import { checkCircleIcon, cloudOffIcon, editIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { GuestPracticeBanner } from '../../../core/practice/guest-notices';
import { goToSignIn } from '../../../core/practice/navigation';
import { framedSession, PracticeFrame } from '../../../core/practice/practice-frame';
import { PracticeStatusView } from '../../../core/practice/practice-status-notice';
import { usePracticeRecovery } from '../../../core/practice/recovery';
import { useRouter } from '../../../core/router/context';
import { useNotifier, useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import type { TranslationPassage } from '../data/translation';
import {
  translationEditorControllerProvider,
  type TranslationEditorController,
} from './editor-controller';
import { hasCheckInFlight, passageOf, type TranslationEditorState } from './editor-state';
import { FrozenXpNotice, ReferenceTranslationView, RevealReference } from './reference-reveal';
import {
  CompactSourceToggle,
  SourceTextCard,
  useSourceText,
  type SourceText,
} from './source-text-card';
import { TranslationInputCard } from './translation-input-card';
import { TranslationResultPanel } from './translation-result-panel';

import styles from './editor.module.css';

/** A text in the learner's language, to be said in Japanese. */
export function TranslationEditorScreen({ params: { id } }: { params: { readonly id: string } }) {
  const t = useText();
  const router = useRouter();
  const [state, editor] = useNotifier(translationEditorControllerProvider(id));
  // Not a state: what is typed must not draw the page anew.
  const written = useRef(state.draft.text);
  const [canCheck, setCanCheck] = useState(state.draft.text.trim() !== '');
  const field = useRef<HTMLTextAreaElement>(null);
  const source = useSourceText();
  const write = (next: string) => {
    written.current = next;
    setCanCheck(next.trim() !== '');
  };
  const leave = () => (router.canPop ? router.pop() : router.go(to('/translate')));
  const retry = () => editor.retry(written.current);
  const recover = usePracticeRecovery({
    dismiss: () => editor.dismiss(),
    retry,
    restart: retry,
    goBack: leave,
  });
  const { session, check } = state;
  const passage = passageOf(state);
  const replaces =
    session.status?.placement === 'screen' && (!passage || session.phase === 'halted');
  const percent = check && percentFromFraction(check.score);
  return (
    <PracticeFrame
      {...framedSession(session)}
      total={0}
      status={replaces ? null : session.status}
      failure={!replaces && passage && (check || session.status) ? session.failure : null}
      confirmLeave={hasCheckInFlight(state)}
      title={t('Translate', 'Terjemahan')}
      announcement={
        percent === null ? null : t(`Scored ${percent} percent`, `Nilainya ${percent} persen`)
      }
      onRecovery={recover}
      onExit={leave}
      footer={
        passage && (
          <EditorActionBar
            state={state}
            source={source}
            canCheck={canCheck}
            onCheck={() => void editor.submitTranslation(written.current)}
            onAgain={() => editor.startNewAttempt()}
            field={field}
          />
        )
      }
    >
      {replaces && session.status ? (
        <PracticeStatusView shape={session.status} onRecovery={recover} />
      ) : passage ? (
        <TranslationEditorBody
          passage={passage}
          state={state}
          editor={editor}
          source={source}
          written={written}
          field={field}
          onWrite={write}
        />
      ) : (
        session.failure &&
        !session.status && <ErrorStateView failure={session.failure} onRetry={retry} />
      )}
    </PracticeFrame>
  );
}

interface BodyProps {
  readonly passage: TranslationPassage;
  readonly state: TranslationEditorState;
  readonly editor: TranslationEditorController;
  readonly source: SourceText;
  readonly written: RefObject<string>;
  readonly field: RefObject<HTMLTextAreaElement | null>;
  readonly onWrite: (written: string) => void;
}

function TranslationEditorBody({
  passage,
  state,
  editor,
  source,
  written,
  field,
  onWrite,
}: BodyProps) {
  const router = useRouter();
  const isGuest = useWatch(sessionProvider, isSignedOut);
  const { session, draft, check, reveal } = state;
  const isUnreachable = session.failure !== null && session.status === null;
  return (
    <div className={styles.body}>
      {isGuest && <GuestPracticeBanner onSignIn={() => goToSignIn(router)} />}
      <SourceTextCard passage={passage} source={source} />
      <StaysInSight>{isUnreachable && !check && <OfflineScoringNotice />}</StaysInSight>
      {(check?.referenceSeen || reveal) && <FrozenXpNotice />}
      {check ? (
        <TranslationResultPanel
          check={check}
          state={state}
          isGuest={isGuest}
          extraActions={<RevealReference state={state} editor={editor} />}
          onRetry={() => editor.startNewAttempt()}
        />
      ) : (
        <TranslationInputCard
          written={written.current}
          unsent={draft.text.trim() && draft.text !== draft.lastText ? draft.text : null}
          enabled={!hasCheckInFlight(state)}
          field={field}
          onWrite={(next) => {
            onWrite(next);
            editor.draftChanged(next);
          }}
          onDiscard={() => {
            onWrite('');
            editor.discardDraft();
          }}
        />
      )}
      {reveal && <ReferenceTranslationView reveal={reveal} />}
    </div>
  );
}

function OfflineScoringNotice() {
  const t = useText();
  return (
    <Note icon={cloudOffIcon} title={t('Scoring needs a connection', 'Penilaian butuh koneksi')}>
      {t(
        "You can keep typing. Your translation stays on this phone until you're back online to check it.",
        'Kamu tetap bisa mengetik. Terjemahanmu tersimpan di ponsel ini sampai kamu online lagi untuk memeriksanya.',
      )}
    </Note>
  );
}

interface ActionProps {
  readonly state: TranslationEditorState;
  readonly canCheck: boolean;
  readonly onCheck: () => void;
  readonly onAgain: () => void;
  readonly field: RefObject<HTMLTextAreaElement | null>;
}

const EditorActionBar = ({ source, ...action }: ActionProps & { source: SourceText }) => (
  <div className={styles.bar}>
    {source.isKeyboardOpen && <CompactSourceToggle source={source} />}
    <EditorActionButton {...action} />
  </div>
);

/** The one next step, under the thumb. */
function EditorActionButton({ state, canCheck, onCheck, onAgain, field }: ActionProps) {
  const t = useText();
  const isAgain = useRef(false);
  const { check } = state;
  useEffect(() => {
    if (!check && isAgain.current) field.current?.focus();
    isAgain.current = check !== null;
  }, [check, field]);
  if (check) {
    return (
      <Button wide icon={editIcon} onTap={onAgain}>
        {t('Write it again', 'Tulis ulang')}
      </Button>
    );
  }
  const isChecking = hasCheckInFlight(state);
  return (
    <Button
      wide
      icon={checkCircleIcon}
      busy={isChecking}
      disabled={!isChecking && !canCheck}
      onTap={onCheck}
    >
      {isChecking ? t('Checking...', 'Memeriksa...') : t('Check', 'Periksa')}
    </Button>
  );
}
