/*
 * Opens a sheet in which the learner types a new username, and gives a notice once it is saved.
 * The sheet draws its state from usernameControllerProvider: typing updates the draft there,
 * submitting the form sends it, and the state that comes back sets the message, the button and the
 * closing. The opener waits for the result of the sheet, so the notice comes only after it has
 * closed.
 */
import { useEffect } from 'react';

import { Button } from '../../../core/design/components/button';
import { TextField } from '../../../core/design/components/text-field';
import { useOverlays, type Close } from '../../../core/design/overlay/overlays';
import { SheetContent } from '../../../core/design/overlay/sheet-content';
import { useNotifier } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import { checkUsername, longestUsername, usernameControllerProvider } from './username-controller';
import { usernameMessage } from './username-messages';

import styles from './username-editor.module.css';

/** Lets the learner choose how friends find them. */
export function useUsernameEditor(): () => Promise<void> {
  const t = useText();
  const overlays = useOverlays();
  return async () => {
    // The form closes itself only with true, and only after a save; any other end of the sheet
    // leaves isChanged without that value, and no notice follows.
    const isChanged = await overlays.sheet<boolean>(t('Username', 'Nama pengguna'), (close) => (
      <UsernameEditorSheet close={close} />
    ));
    if (isChanged) overlays.notice(both('Username updated', 'Nama pengguna diperbarui.'));
  };
}

/**
 * What is typed is cleaned before it reaches the draft, and the order of the steps counts. NFKD
 * splits é into e and an accent, so the filter takes only the accent, and capitals are lowered
 * before the filter could drop them. The cut to 20 comes last, so dropped characters use up no
 * room: "Déwi 99!" becomes "dewi99". From typing, then, a draft can only be empty or too short,
 * never too long or of the wrong shape.
 */
function UsernameEditorSheet({ close }: { close: Close<boolean> }) {
  const t = useText();
  const [form, controller] = useNotifier(usernameControllerProvider);
  const { value, isSubmitting, isDone } = form;
  // Takes the whole form state, since a refusal by the server goes before the check of the draft.
  const message = usernameMessage(form);
  // Closing is a reaction to the state, not a step after submitUsername, whose promise is dropped
  // below. A refused name leaves isDone false, so the sheet stays open with its message.
  useEffect(() => {
    if (isDone) close(true);
  }, [isDone, close]);
  return (
    <form
      className={styles.form}
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and load the page anew, losing the
        // draft.
        event.preventDefault();
        void controller.submitUsername();
      }}
    >
      <SheetContent
        title={t('Username', 'Nama pengguna')}
        footer={
          <Button
            type="submit"
            wide
            busy={isSubmitting}
            disabled={!isSubmitting && checkUsername(value) !== null}
          >
            {isSubmitting
              ? t('Saving...', 'Menyimpan...')
              : t('Save username', 'Simpan nama pengguna')}
          </Button>
        }
      >
        <p className={styles.about}>
          {t(
            "What friends search for, and your profile's address. You can change it once every 30 days.",
            'Nama untuk dicari teman sekaligus alamat profilmu. Bisa diganti sekali tiap 30 hari.',
          )}
        </p>
        <div className={styles.name}>
          <TextField
            label="@"
            aria-label={t('Username', 'Nama pengguna')}
            value={value}
            // Other characters are dropped, also from what is pasted.
            onChange={(typed) =>
              controller.updateUsernameDraft(
                typed
                  .normalize('NFKD') // of é the e stays
                  .toLowerCase()
                  .replace(/[^a-z0-9_]/g, '')
                  .slice(0, longestUsername),
              )
            }
            hint={t(
              'Lowercase letters, numbers or underscores only.',
              'Huruf kecil, angka, atau garis bawah saja.',
            )}
            error={message && t(message)}
            autoCapitalize="none"
            autoComplete="off"
            autoCorrect="off"
            spellCheck={false}
            enterKeyHint="done"
          />
          <span className={styles.count} aria-hidden>
            {`${value.length}/${longestUsername}`}
          </span>
        </div>
        <p className={styles.note}>
          {t(
            'Whether someone else has it is only checked when you save.',
            'Apakah nama ini sudah dipakai orang lain baru dicek saat kamu menyimpan.',
          )}
        </p>
      </SheetContent>
    </form>
  );
}
