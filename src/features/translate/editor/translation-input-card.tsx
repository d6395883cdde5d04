import { useState, type RefObject } from 'react';

import { Button } from '../../../core/design/components/button';
import { SurfaceCard } from '../../../core/design/components/card';
import { CardHeader } from '../../../core/design/components/card-header';
import { Note } from '../../../core/design/components/note';
import { historyIcon } from '../../../core/design/icons/catalogue';
import { useText } from '../../../core/text/language';

import styles from './editor.module.css';

/** Takes the translation. What is typed draws only this card anew. */
export function TranslationInputCard({
  written,
  unsent,
  enabled,
  field,
  onWrite,
  onDiscard,
}: {
  /** What the field begins with. */
  written: string;
  /** The text that was here from the last visit and was never checked. */
  unsent: string | null;
  enabled: boolean;
  field: RefObject<HTMLTextAreaElement | null>;
  onWrite: (written: string) => void;
  onDiscard: () => void;
}) {
  const t = useText();
  const [text, setText] = useState(written);
  const [hasUnsentDraft, setHasUnsentDraft] = useState(unsent !== null && unsent === written);
  const { length } = text.trim();
  return (
    <SurfaceCard>
      <CardHeader
        tone="accent"
        title={t('Your Japanese translation', 'Terjemahan bahasa Jepangmu')}
        caption="訳文"
      />
      {hasUnsentDraft && (
        <UnsentDraftNotice
          onClear={() => {
            setText('');
            setHasUnsentDraft(false);
            onDiscard();
          }}
        />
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
        disabled={!enabled}
        autoComplete="off"
        spellCheck={false}
        enterKeyHint="enter"
        onChange={({ target: { value } }) => {
          setText(value);
          setHasUnsentDraft(false);
          onWrite(value);
        }}
      />
      <p className={styles.count}>
        {t(`${length} ${length === 1 ? 'character' : 'characters'}`, `${length} karakter`)}
      </p>
    </SurfaceCard>
  );
}

function UnsentDraftNotice({ onClear }: { onClear: () => void }) {
  const t = useText();
  return (
    <Note
      icon={historyIcon}
      tone="muted"
      action={
        <Button look="plain" onTap={onClear}>
          {t('Clear draft', 'Hapus draf')}
        </Button>
      }
    >
      {t(
        'Your unsent translation is still here.',
        'Terjemahanmu yang belum dikirim masih ada di sini.',
      )}
    </Note>
  );
}
