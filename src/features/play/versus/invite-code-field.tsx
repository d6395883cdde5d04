import { useId, useState } from 'react';

import { Button } from '../../../core/design/components/button';
import { useText } from '../../../core/text/language';

import styles from './versus.module.css';

/** The way into a friend's room. */
export function InviteCodeField({
  busy,
  onJoin,
}: {
  busy: boolean;
  onJoin: (code: string) => void;
}) {
  const t = useText();
  const id = useId();
  const [code, setCode] = useState('');
  return (
    <form
      className={styles.code}
      onSubmit={(event) => {
        event.preventDefault();
        if (code.trim() !== '') onJoin(code.trim());
      }}
    >
      <label htmlFor={id} className={styles.label}>
        {t('Type the 6-character invite code', 'Ketik kode undangan 6 karakter')}
      </label>
      <input
        id={id}
        value={code}
        placeholder="ABC123"
        autoCapitalize="characters"
        autoComplete="off"
        autoCorrect="off"
        spellCheck={false}
        enterKeyHint="go"
        onChange={({ target }) => setCode(target.value)}
      />
      <Button look="tonal" type="submit" busy={busy}>
        {t('Join', 'Gabung')}
      </Button>
    </form>
  );
}
