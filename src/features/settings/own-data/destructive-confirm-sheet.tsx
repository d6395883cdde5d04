import { useState } from 'react';

import { Button } from '../../../core/design/components/button';
import { TextField } from '../../../core/design/components/text-field';
import type { Close } from '../../../core/design/overlay/overlays';
import { SheetContent } from '../../../core/design/overlay/sheet-content';
import { useText, type Both } from '../../../core/text/language';

import styles from './destructive-confirm-sheet.module.css';

export interface ConfirmCopy {
  readonly body: Both;
  readonly note?: Both;
  /** Has to be typed before. */
  readonly word?: Both;
  readonly yes: Both;
}

/** Asked once, before something is gone for good. */
export function DestructiveConfirmSheet({
  title,
  copy: { body, note, word, yes },
  close,
}: {
  title: Both;
  copy: ConfirmCopy;
  close: Close<boolean>;
}) {
  const t = useText();
  const [typed, type] = useState('');
  const isMeant = !word || typed.trim().toUpperCase() === t(word);
  return (
    <SheetContent
      title={t(title)}
      footer={
        <div className={styles.answers}>
          <Button look="danger" wide disabled={!isMeant} onTap={() => close(true)}>
            {t(yes)}
          </Button>
          <Button look="plain" wide onTap={() => close(false)}>
            {t('Cancel', 'Batal')}
          </Button>
        </div>
      }
    >
      <p className={styles.body}>{t(body)}</p>
      {note && <p className={styles.note}>{t(note)}</p>}
      {word && (
        <div className={styles.word}>
          <TextField
            label={t(`Type "${word.en}" to confirm`, `Ketik "${word.id}" untuk mengonfirmasi`)}
            value={typed}
            onChange={type}
            autoComplete="off"
            autoCorrect="off"
            spellCheck={false}
          />
        </div>
      )}
    </SheetContent>
  );
}
