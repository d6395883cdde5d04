/*
 * Lets the learner choose a category, write a message and send it. What is typed lives in the
 * shared draft and not in the sheet, so each control writes its own field there and submit takes
 * the text from the same draft. Sending passes through the list controller, which posts the
 * message, lowers the allowance and puts the new thread into the list. The sheet closes when the
 * message has arrived; after a failure it stays open with the text still in it.
 */
import { Button } from '../../../core/design/components/button';
import { FilterPill } from '../../../core/design/components/level-filter';
import { Note } from '../../../core/design/components/note';
import { SettingRow } from '../../../core/design/components/setting-row';
import { Switch } from '../../../core/design/components/switch';
import { TextArea } from '../../../core/design/components/text-area';
import { useIsBusy } from '../../../core/design/overlay/command';
import type { Close } from '../../../core/design/overlay/overlays';
import { SheetContent } from '../../../core/design/overlay/sheet-content';
import { useRouter } from '../../../core/router/context';
import { useNotifier } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { placeBeforeFeedback } from './client-context';
import { useFeedbackLeft } from './feedback-allowance';
import { feedbackDraft } from './feedback-draft';
import { feedbackListProvider } from './feedback-list';
import {
  FeedbackCategory,
  feedbackCategoryHint,
  feedbackCategoryLabel,
  type FeedbackThread,
} from './feedback-thread';
import { sendingFeedback } from './post-feedback';

import styles from './feedback.module.css';

/**
 * Counted on the text as typed, blanks at the ends included, though the repository trims before it
 * sends. Replies have a limit of their own in feedback-thread-page.tsx.
 */
const longest = 2000;
/**
 * Serves just the line about what is left: with 2 left it reads "2 of 3 left today". Whether a
 * message may go out depends on the allowance and the server, not on this number.
 */
const perDay = 3;

/** Writes to the team. Closes with the conversation that this begins. */
export function FeedbackComposeSheet({ close }: { close: Close<FeedbackThread> }) {
  const t = useText();
  const router = useRouter();
  const [, feedback] = useNotifier(feedbackListProvider);
  // Has to be the draft that submit seals, as send hands over no text of its own.
  const [{ category, text, anonymous }, draft] = useNotifier(feedbackDraft(''));
  const isSending = useIsBusy(sendingFeedback);
  const left = useFeedbackLeft();
  const send = async () => {
    // The route is where the learner was before the feedback pages, since the page under this
    // sheet would tell the team nothing.
    const sent = await feedback.submit(placeBeforeFeedback(router));
    // Null means not arrived, and the sheet stays. A message that arrived with an unreadable
    // answer has thread null: the sheet closes with undefined, and the button then opens no
    // conversation.
    if (sent) close(sent.thread ?? undefined);
  };
  // Until a category is chosen the text area is disabled and its placeholder asks for one. Send
  // also needs more than blanks, as "   " trims to nothing. While left is null the count is not
  // drawn, for there is no number to tell.
  return (
    <SheetContent
      title={t('Send feedback', 'Kirim masukan')}
      onClose={() => close()}
      footer={
        <div className={styles.send}>
          {left !== null && (
            <p className={styles.aside}>
              {t(`${left} of ${perDay} left today`, `Sisa ${left} dari ${perDay} hari ini`)}
            </p>
          )}
          <Button
            wide
            busy={isSending}
            disabled={!category || text.trim() === ''}
            onTap={() => void send()}
          >
            {isSending ? t('Sending', 'Mengirim') : t('Send', 'Kirim')}
          </Button>
        </div>
      }
    >
      <div className={styles.form}>
        <p className={styles.about}>
          {t(
            "Tell us what broke or what you'd change.",
            'Ceritakan apa yang rusak atau yang ingin kamu ubah.',
          )}
        </p>
        <Categories chosen={category} onChoose={(one) => draft.write({ category: one })} />
        <TextArea
          label={t('Message', 'Pesan')}
          placeholder={
            category
              ? t(feedbackCategoryHint(category))
              : t('Pick a category first', 'Pilih kategori dulu')
          }
          disabled={!category}
          rows={4}
          maxLength={longest}
          hint={`${text.length}/${longest}`}
          value={text}
          onChange={(written) => draft.write({ text: written })}
        />
        <Anonymity value={anonymous} onChange={(value) => draft.write({ anonymous: value })} />
        <ClientContextNote />
      </div>
    </SheetContent>
  );
}

/**
 * Keeps no choice itself: chosen comes from the draft, and null leaves every pill unselected.
 * Reports of a user are left out here, though threads of that category can stand in the inbox.
 */
function Categories({
  chosen,
  onChoose,
}: {
  chosen: FeedbackCategory | null;
  onChoose: (category: FeedbackCategory) => void;
}) {
  const t = useText();
  return (
    <fieldset className={styles.categories}>
      <legend>{t('Category', 'Kategori')}</legend>
      <div>
        {FeedbackCategory.members
          .filter((one) => one !== 'userReport')
          .map((one) => (
            <FilterPill
              key={one}
              label={t(feedbackCategoryLabel(one))}
              selected={one === chosen}
              onTap={() => onChoose(one)}
            />
          ))}
      </div>
    </fieldset>
  );
}

/**
 * The title serves twice, as the text of the row and as the label of the switch, so the two cannot
 * drift apart.
 */
function Anonymity({ value, onChange }: { value: boolean; onChange: (value: boolean) => void }) {
  const t = useText();
  const title = t('Send anonymously', 'Kirim secara anonim');
  return (
    <div className={styles.anonymity}>
      <SettingRow
        title={title}
        description={t(
          "The team won't see your name. Replies still come to you.",
          'Namamu tidak terlihat oleh tim. Balasan tetap masuk ke akunmu.',
        )}
        control={<Switch label={title} value={value} onChange={onChange} />}
      />
    </div>
  );
}

/** Says what goes with the message. */
function ClientContextNote() {
  // The wording must keep pace with buildFeedbackClientContext: a fact added there has to be told
  // here, in both languages.
  const t = useText();
  return (
    <Note tone="muted">
      {t(
        'Your app version, device model, system version, language, kind of connection and the screen you were on are sent with this.',
        'Versi aplikasi, model perangkat, versi sistem, bahasa, jenis koneksi, dan layar yang sedang kamu buka ikut terkirim.',
      )}
    </Note>
  );
}
