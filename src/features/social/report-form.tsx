/*
 * Draws the sheet on which a learner reports somebody or something. The general sheet takes its
 * texts, reasons and way of sending from outside, and the user sheet fills these in for one
 * person. What is typed lives in a draft and the progress of sending in a controller, both keyed
 * by the subject. The sheet closes itself once the controller says it is done.
 */
import { useEffect } from 'react';

import { apiClientProvider } from '../../core/account/api';
import { Button } from '../../core/design/components/button';
import { RadioList } from '../../core/design/components/radio-list';
import { TextArea } from '../../core/design/components/text-area';
import type { Close } from '../../core/design/overlay/overlays';
import { SheetContent } from '../../core/design/overlay/sheet-content';
import { useNotifier, useScope } from '../../core/state/react';
import { useText, type Both } from '../../core/text/language';
import { reportController, reportDraft, type SendReport } from './report/report-controller';
import { ReportReason, reportReasonLabel } from './report/report-reason';
import { userReport } from './report/user-report';

import styles from './report-form.module.css';

/** Whom a report or a block is about. */
export interface ReportTarget {
  /**
   * Also the subject of the report, so drafts about two people with the same display name stay
   * apart.
   */
  readonly userId: string;
  readonly displayName: string;
}

/** Tells the moderators about somebody. */
export function ReportUserSheet({ target, close }: { target: ReportTarget; close: Close<void> }) {
  const t = useText();
  const scope = useScope();
  const name = target.displayName;
  return (
    <ReportSheet
      subject={target.userId}
      title={t(`Report ${name}`, `Laporkan ${name}`)}
      about={t(
        `A moderator reads it and replies in your feedback history. ${name} isn't told who reported them.`,
        `Moderator membacanya dan membalas di riwayat masukanmu. ${name} tidak diberi tahu siapa yang melapor.`,
      )}
      reasons={ReportReason.members.map(reasonOption)}
      longestDetails={2000}
      send={userReport(scope.read(apiClientProvider), target.userId)}
      close={close}
    />
  );
}

/**
 * Pairs the string the server knows with the label the learner reads. The draft stores the string,
 * so the options have to carry it as well.
 */
export const reasonOption = (reason: ReportReason) => ({
  reason: ReportReason.wire[reason],
  label: reportReasonLabel(reason),
});

/** Says what happened, wherever that was. */
export function ReportSheet({
  subject,
  title,
  about,
  reasons,
  longestDetails,
  send,
  close,
}: {
  /** What was written stays with whom or what it is about. */
  subject: string;
  title: string;
  /** Who reads it, and who does not. */
  about: string;
  reasons: readonly { readonly reason: string; readonly label: Both }[];
  /**
   * Serves as both the field's limit and the counter's second number, so 12 characters of 2000
   * show as "12/2000".
   */
  longestDetails: number;
  /**
   * Handed to the controller on a tap, which seals the draft, submits it and shows a notice about
   * the outcome.
   */
  send: SendReport;
  close: Close<void>;
}) {
  const t = useText();
  // Kept outside the component, so closing the sheet with Cancel does not clear the text. The
  // controller clears it after a successful send.
  const [{ reason, details }, draft] = useNotifier(reportDraft(subject));
  const [{ isSubmitting, isDone }, form] = useNotifier(reportController(subject));
  // Closing changes something outside this component, so it waits for an effect instead of
  // happening during render. A failed send leaves the sheet open with the text in it.
  useEffect(() => {
    if (isDone) close();
  }, [isDone, close]);
  return (
    <SheetContent
      title={title}
      footer={
        <div className={styles.actions}>
          <Button
            wide
            busy={isSubmitting}
            disabled={reason === null}
            onTap={() => void form.send(send)}
          >
            {t('Send report', 'Kirim laporan')}
          </Button>
          <Button wide look="plain" onTap={() => close()}>
            {t('Cancel', 'Batal')}
          </Button>
        </div>
      }
    >
      <p className={styles.about}>{about}</p>
      <RadioList
        title={t('What happened', 'Apa yang terjadi')}
        options={reasons.map((one) => ({ value: one.reason, label: t(one.label) }))}
        value={reason}
        onSelect={(one) => draft.write({ reason: one })}
      />
      <TextArea
        label={t('Details (optional)', 'Detail (opsional)')}
        placeholder={t('When and where it happened', 'Waktu dan tempat kejadiannya')}
        rows={2}
        maxLength={longestDetails}
        hint={`${details.length}/${longestDetails}`}
        value={details}
        onChange={(text) => draft.write({ details: text })}
      />
    </SheetContent>
  );
}
