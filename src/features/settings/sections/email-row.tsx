/*
 * Shows the account's email address with a note below it when `emailNote` has something to say,
 * and offers a button that asks the server to send a verification link. The account decides both
 * the note and its look, while the button runs its own request and reports through `runCommand`.
 */
import { apiClientProvider } from '../../../core/account/api';
import { linkNotSent } from '../../../core/account/auth-messages';
import { Button } from '../../../core/design/components/button';
import { Note } from '../../../core/design/components/note';
import { runCommand, useIsBusy } from '../../../core/design/overlay/command';
import { ignoreData } from '../../../core/network/client';
import { useScope } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import { EntryRow } from '../rows/entry-row';
import { Value } from '../rows/value';
import type { RowProps } from '../setting-entry';
import { emailNote } from './account-facts';
import { useAccount } from './account-rows';

export function EmailRow({ entry }: RowProps) {
  const t = useText();
  const account = useAccount();
  // With no account this is falsy, so no note is drawn. A truthy note therefore also proves the
  // account exists, which lets the button take `account.email` directly.
  const note = account && emailNote(account);
  // A pending address makes the note informational and leaves out the button; without one the tone
  // is a warning and the button appears.
  const isWaiting = !!account?.pendingEmail;
  return (
    <EntryRow
      entry={entry}
      control={<Value text={account?.email} />}
      note={
        note && (
          <Note
            tone={isWaiting ? 'info' : 'warn'}
            action={!isWaiting && <SendLinkButton email={account.email} />}
          >
            {t(note)}
          </Note>
        )
      }
    />
  );
}

function SendLinkButton({ email }: { email: string }) {
  const t = useText();
  const scope = useScope();
  // One name serves both `useIsBusy` and `runCommand`. If they differed, the button would not show
  // this command as busy.
  const name = 'verification-link';
  const isBusy = useIsBusy(name);
  const sendLink = async () => {
    await runCommand(scope, name, {
      send: () => scope.read(apiClientProvider).postJson('/auth/email/send-verify', ignoreData),
      done: both(
        `We've sent a link to ${email}. Check your inbox (and spam folder).`,
        `Tautan sudah dikirim ke ${email}. Periksa kotak masuk dan folder spam.`,
      ),
      failed: linkNotSent,
    });
  };
  return (
    <Button look="plain" busy={isBusy} onTap={() => void sendLink()}>
      {t('Send link', 'Kirim tautan')}
    </Button>
  );
}
