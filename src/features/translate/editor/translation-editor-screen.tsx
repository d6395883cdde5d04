import { useEffect, useRef, type RefObject } from 'react';

import { Button } from '../../../core/design/components/button';
import { StaysInSight } from '../../../core/design/components/in-sight';
import { Note } from '../../../core/design/components/note';
import { percentFromFraction } from '../../../core/design/components/score';
import { checkCircleIcon, cloudOffIcon, editIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { TextFrame, useTypedField } from '../../../core/practice/text/text-frame';
import { hasCheckInFlight } from '../../../core/practice/text/text-state';
import { useNotifier } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { translationEditorControllerProvider } from './editor-controller';
import type { TranslationEditorState } from './editor-state';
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
  const [state, editor] = useNotifier(translationEditorControllerProvider(id));
  const written = useTypedField(state, editor);
  const field = useRef<HTMLTextAreaElement>(null);
  const source = useSourceText();
  const { session, draft, check, reveal } = state;
  const percent = check && percentFromFraction(check.score);
  const isUnreachable = session.failure !== null && session.status === null && !check;
  return (
    <TextFrame
      state={state}
      page={editor}
      typed={written}
      shelf={to('/translate')}
      confirmLeave={hasCheckInFlight(state)}
      failure={isUnreachable ? null : session.failure}
      title={t('Translate', 'Terjemahan')}
      announcement={
        percent === null ? null : t(`Scored ${percent} percent`, `Nilainya ${percent} persen`)
      }
      footer={() => (
        <EditorActionBar
          state={state}
          source={source}
          canCheck={written.hasText}
          onCheck={() => void editor.submit(written.text.current)}
          onAgain={() => editor.startOver()}
          field={field}
        />
      )}
    >
      {(passage, isGuest) => (
        <>
          <SourceTextCard passage={passage} source={source} />
          <StaysInSight>{isUnreachable && <OfflineScoringNotice />}</StaysInSight>
          {(check?.referenceSeen || reveal) && <FrozenXpNotice />}
          {check ? (
            <TranslationResultPanel
              check={check}
              state={state}
              isGuest={isGuest}
              extraActions={<RevealReference state={state} editor={editor} />}
              onRetry={() => editor.startOver()}
            />
          ) : (
            <TranslationInputCard
              written={written}
              draft={draft}
              enabled={!hasCheckInFlight(state)}
              field={field}
              onDiscard={() => editor.discardDraft()}
            />
          )}
          {reveal && <ReferenceTranslationView reveal={reveal} />}
        </>
      )}
    </TextFrame>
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
