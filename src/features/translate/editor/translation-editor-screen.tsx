/*
 * Lays out the work on one passage: the source text, then the input or the result, then the
 * reference if it was revealed, with one action in the footer. The controller for the id in the
 * route supplies the state, and whether its check is null switches body and footer together
 * between writing and reading the verdict. The typed text, the textarea ref and the fold are made
 * here because body and footer both need them.
 */
import { useEffect, useRef, type RefObject } from 'react';

import { Button } from '../../../core/design/components/button';
import { percentFromFraction } from '../../../core/design/components/score';
import { checkCircleIcon, editIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { TextFrame } from '../../../core/practice/text/text-frame';
import { hasCheckInFlight } from '../../../core/practice/text/text-state';
import {
  CheckButton,
  UnsentNotice,
  useTypedField,
  type TypedField,
} from '../../../core/practice/text/typed-field';
import { useNotifier } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import {
  translationEditorControllerProvider,
  type TranslationEditorController,
} from './editor-controller';
import type { TranslationEditorState } from './editor-state';
import { FrozenXpNotice, ReferenceTranslationView, RevealReference } from './reference-reveal';
import { CompactSourceToggle, SourceTextCard, useSourceText } from './source-text-card';
import { TranslationInputCard } from './translation-input-card';
import { TranslationResultPanel } from './translation-result-panel';

import styles from './editor.module.css';

/** A text in the learner's language, to be said in Japanese. */
export function TranslationEditorScreen({ params: { id } }: { params: { readonly id: string } }) {
  const t = useText();
  const [state, editor] = useNotifier(translationEditorControllerProvider(id));
  // Held above the input card, which is taken away while a result shows, and shared with the check
  // button in the footer.
  const written = useTypedField(state, editor);
  // Points to the textarea of the input card, and is null while the result stands in its place.
  const field = useRef<HTMLTextAreaElement>(null);
  const source = useSourceText();
  const { draft, check, reveal } = state;
  // Without a check this is null, and so is the announcement. The test there is for null and not
  // for a falsy value, so a score of 0 is announced too.
  const percent = check && percentFromFraction(check.score);
  // One test, hasCheckInFlight, feeds both confirmLeave and the input's enabled flag, so the text
  // cannot be edited while it is being checked.
  return (
    <TextFrame
      state={state}
      page={editor}
      typed={written}
      shelf={to('/translate')}
      confirmLeave={hasCheckInFlight(state)}
      title={t('Translate', 'Terjemahan')}
      announcement={
        percent === null ? null : t(`Scored ${percent} percent`, `Nilainya ${percent} persen`)
      }
      footer={() => (
        <div className={styles.bar}>
          {source.isKeyboardOpen && <CompactSourceToggle source={source} />}
          <EditorActionButton {...{ state, editor, written, field }} />
        </div>
      )}
    >
      {(passage) => (
        <>
          <SourceTextCard passage={passage} source={source} />
          <UnsentNotice state={state}>
            {t(
              "You can keep typing. Your translation stays on this device until you're back online to check it.",
              'Kamu tetap bisa mengetik. Terjemahanmu tersimpan di perangkat ini sampai kamu online lagi untuk memeriksanya.',
            )}
          </UnsentNotice>
          {(check?.referenceSeen || reveal) && <FrozenXpNotice />}
          {check ? (
            <TranslationResultPanel
              check={check}
              state={state}
              actions={<RevealReference state={state} editor={editor} />}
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

/** The one next step, under the thumb. */
function EditorActionButton({
  state,
  editor,
  written,
  field,
}: {
  state: TranslationEditorState;
  editor: TranslationEditorController;
  written: TypedField;
  field: RefObject<HTMLTextAreaElement | null>;
}) {
  const t = useText();
  const { check } = state;
  // Remembers whether the effect last ran with a check. A ref will do, as changing it need not
  // draw anything.
  const isAgain = useRef(false);
  // Returns the cursor to the field after starting over. On opening, check is null and isAgain
  // false, so nothing takes the focus. A verdict sets isAgain to true; when check then becomes
  // null again, the field is focused and isAgain falls back to false. The test has to come before
  // the assignment, which overwrites the old value. Effects run after the new elements are in
  // place, so the textarea is back by then.
  useEffect(() => {
    if (!check && isAgain.current) field.current?.focus();
    isAgain.current = check !== null;
  }, [check, field]);
  // The result panel's retry calls the same startOver, so either way leads through the effect
  // above.
  if (check) {
    return (
      <Button wide icon={editIcon} onTap={() => editor.startOver()}>
        {t('Write it again', 'Tulis ulang')}
      </Button>
    );
  }
  return (
    <CheckButton
      state={state}
      page={editor}
      typed={written}
      icon={checkCircleIcon}
      busyLabel={t('Checking...', 'Memeriksa...')}
    />
  );
}
