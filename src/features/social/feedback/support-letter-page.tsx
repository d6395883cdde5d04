/*
 * Shows a form for an email address and a message, and sends the two as a single piece of
 * feedback. The fields write each change to a draft notifier, and sending seals what stands in
 * that draft and not what the component last rendered. After an Ok answer the draft is cleared and
 * the router goes to the login page; with other answers the text and the page stay as they are.
 */
import { draft } from '../../../core/data/draft';
import { BackLink } from '../../../core/design/components/back-link';
import { Button } from '../../../core/design/components/button';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { TextArea } from '../../../core/design/components/text-area';
import { TextField } from '../../../core/design/components/text-field';
import { useIsBusy } from '../../../core/design/overlay/command';
import { to } from '../../../core/places';
import { textOrNull } from '../../../core/records/json/values';
import { useRouter } from '../../../core/router/context';
import { useNotifier, useScope } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { placeBeforeFeedback } from './client-context';
import { postFeedback, sendingFeedback } from './post-feedback';

import styles from './feedback.module.css';

/**
 * Whatever is not text becomes an empty string, so both fields hold strings and trim() can be
 * called on them below.
 */
const letter = draft('supportLetter', ({ email, text }) => ({
  email: textOrNull(email) ?? '',
  text: textOrNull(text) ?? '',
}))('');

/** Whoever is kept out has no conversations with the team, and can still write to it. */
export function SupportLetterPage() {
  const t = useText();
  const [{ email, text }, writing] = useNotifier(letter);
  // Busy goes by the command name shared with postFeedback, not by anything this component keeps.
  const isSending = useIsBusy(sendingFeedback);
  const send = useSending();
  return (
    <PageFrame width="narrow">
      <BackLink fallback={to('/auth/login')} />
      <PageHeader
        title={t('Contact support', 'Hubungi tim dukungan')}
        subtitle={t('Our team reads every message.', 'Tim kami membaca setiap pesan.')}
      />
      <form
        className={styles.form}
        onSubmit={(event) => {
          // Otherwise the browser would submit the form itself and load the page anew.
          event.preventDefault();
          void send();
        }}
      >
        <TextField
          label={t("The account's email address", 'Alamat email akunmu')}
          type="email"
          autoComplete="email"
          required
          maxLength={254}
          value={email}
          onChange={(written) => writing.write({ email: written })}
        />
        <TextArea
          label={t('Message', 'Pesan')}
          placeholder={t('What you were doing', 'Apa yang sedang kamu lakukan')}
          rows={4}
          maxLength={1700}
          value={text}
          onChange={(written) => writing.write({ text: written })}
        />
        <Button wide type="submit" busy={isSending} disabled={!email.trim() || !text.trim()}>
          {isSending ? t('Sending', 'Mengirim') : t('Send', 'Kirim')}
        </Button>
      </form>
    </PageFrame>
  );
}

/** Leads back to where the learner was told that they are kept out. */
function useSending(): () => Promise<void> {
  const scope = useScope();
  const router = useRouter();
  return async () => {
    // The same pair of text and id goes to postFeedback and later to clear, so both refer to the
    // draft as it was sealed here.
    const { written, id } = scope.control(letter).seal();
    // The message has no field for the address, so it follows the text after a blank line. Typed
    // within the field limits, that makes at most 1700 + 2 + 254 = 1956 characters.
    const text = `${written.text.trim()}\n\n${written.email.trim()}`;
    const message = { category: null, text, anonymous: false };
    const answer = await postFeedback(scope, { written: message, id }, placeBeforeFeedback(router));
    // Null, when a message is already being sent, stops here just as a failure does.
    if (answer?.is !== 'Ok') return;
    scope.control(letter).clear({ written, id });
    router.go(to('/auth/login'));
  };
}
