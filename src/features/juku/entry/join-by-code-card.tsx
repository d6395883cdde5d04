/*
 * Shows a form that takes a class code or a pasted link and goes to the join page for it. The text
 * stays as typed in local state, and the code is worked out anew on each render, so the button and
 * the submit handler go by the same value. Nothing is sent to the server from here.
 */
import { useState } from 'react';

import { Button } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { TextField } from '../../../core/design/components/text-field';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useText } from '../../../core/text/language';
import { parseClassCodeInput } from './class-code';

import styles from './entry.module.css';

/** Opens the class that a code or a pasted link names. */
export function JoinByCodeCard() {
  const t = useText();
  const router = useRouter();
  const [typed, type] = useState('');
  // Null both for an empty field and for text that cannot be a code, such as "kiku 482"; either
  // way the button stays disabled.
  const code = parseClassCodeInput(typed);
  return (
    <Card>
      <form
        className={styles.card}
        onSubmit={(event) => {
          // Without this the browser would submit the form itself and load the page anew.
          event.preventDefault();
          if (code) void router.push(to('/juku/join/:code', { code }));
        }}
      >
        <p className={styles.muted}>
          {t('Japanese classes with a Sensei', 'Kelas bahasa Jepang bersama Sensei')}
        </p>
        <div className={styles.code}>
          <TextField
            label={t('Have a class code?', 'Punya kode kelas?')}
            placeholder={t('e.g. KIKU-482', 'mis. KIKU-482')}
            autoCapitalize="characters"
            autoComplete="off"
            autoCorrect="off"
            spellCheck={false}
            enterKeyHint="go"
            value={typed}
            onChange={type}
          />
          <Button type="submit" disabled={code === null}>
            {t('Join', 'Gabung')}
          </Button>
        </div>
        <p className={styles.small}>
          {t(
            'The Sensei of the class you join can see your learning progress until you leave that class.',
            'Sensei kelas yang kamu ikuti bisa melihat progres belajarmu sampai kamu keluar dari kelas itu.',
          )}
        </p>
      </form>
    </Card>
  );
}
