/*
 * Takes the learner's translation, counts its characters and points out a draft that was never
 * sent. The text lives in the typed field handed down by the screen, and useTyping gives this card
 * its current value and the way to write it. Clearing the draft goes back up through onDiscard to
 * the controller.
 */
import { useState, type RefObject } from 'react';

import { Button } from '../../../core/design/components/button';
import { SurfaceCard } from '../../../core/design/components/card';
import { CardHeader } from '../../../core/design/components/card-header';
import { Note } from '../../../core/design/components/note';
import { historyIcon } from '../../../core/design/icons/catalogue';
import type { TypedText } from '../../../core/models/typed-text';
import { TypedLength, useTyping, type TypedField } from '../../../core/practice/text/typed-field';
import { counted } from '../../../core/text/format';
import { useText } from '../../../core/text/language';

import styles from './editor.module.css';

/** Takes the translation. What is typed draws only this card anew. */
export function TranslationInputCard({
  written,
  draft,
  enabled,
  field,
  onDiscard,
}: {
  written: TypedField;
  /**
   * Used only for the first value of hasUnsentDraft; a later change to it does not bring the note
   * back while the card stays mounted.
   */
  draft: TypedText;
  /**
   * False while a check is under way. The field then turns read-only and not disabled, so it can
   * keep the focus and its text can still be selected.
   */
  enabled: boolean;
  field: RefObject<HTMLTextAreaElement | null>;
  onDiscard: () => void;
}) {
  const t = useText();
  const { text, length, write } = useTyping(written);
  // From the last visit, and never checked.
  const [hasUnsentDraft, setHasUnsentDraft] = useState(draft.isUnfinished && draft.text === text);
  // A single changed letter takes away the note and its button, so clearing is offered only for a
  // draft as it was found.
  const edit = (next: string) => {
    setHasUnsentDraft(false);
    write(next);
  };
  // Two holders of the text are emptied: the typed field through edit, and the draft in the
  // controller's state through onDiscard. Going through edit also hides the note.
  const clear = () => {
    edit('');
    onDiscard();
  };
  return (
    <SurfaceCard>
      <CardHeader
        tone="accent"
        title={t('Your Japanese translation', 'Terjemahan bahasa Jepangmu')}
        caption="訳文"
      />
      {hasUnsentDraft && (
        <Note
          icon={historyIcon}
          tone="muted"
          action={
            <Button look="plain" onTap={clear}>
              {t('Clear draft', 'Hapus draf')}
            </Button>
          }
        >
          {t(
            'Your unsent translation is still here.',
            'Terjemahanmu yang belum dikirim masih ada di sini.',
          )}
        </Note>
      )}
      <textarea
        ref={field}
        lang="ja"
        className={styles.field}
        aria-label={t('Your Japanese translation', 'Terjemahan bahasa Jepangmu')}
        placeholder={t(
          'Type your Japanese translation here',
          'Ketik terjemahan bahasa Jepangmu di sini',
        )}
        value={text}
        readOnly={!enabled}
        autoComplete="off"
        spellCheck={false}
        enterKeyHint="enter"
        onChange={({ target: { value } }) => edit(value)}
      />
      <TypedLength>{t(counted(length, 'character'), `${length} karakter`)}</TypedLength>
    </SurfaceCard>
  );
}
