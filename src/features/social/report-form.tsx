import { useEffect, useId } from 'react';

import { Button } from '../../core/design/components/button';
import { TextArea } from '../../core/design/components/text-area';
import type { Close } from '../../core/design/overlay/overlays';
import { SheetContent } from '../../core/design/overlay/sheet-content';
import { useNotifier } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { reportController } from './report/report-controller';
import { ReportReason, reportReasonLabels } from './report/report-reason';

import styles from './report-form.module.css';

/** Whom a report or a block is about. */
export interface ReportTarget {
  readonly userId: string;
  readonly displayName: string;
}

const longestDetails = 2000;

/** Tells the moderators about somebody. */
export function ReportUserSheet({ target, close }: { target: ReportTarget; close: Close<void> }) {
  const t = useText();
  const [{ reason, details, isSubmitting, isDone }, form] = useNotifier(reportController);
  const name = target.displayName;
  useEffect(() => {
    if (isDone) close();
  }, [isDone, close]);
  return (
    <SheetContent
      title={t(`Report ${name}`, `Laporkan ${name}`)}
      footer={
        <div className={styles.actions}>
          <Button
            wide
            busy={isSubmitting}
            disabled={!reason}
            onTap={() => void form.send(target.userId)}
          >
            {t('Send report', 'Kirim laporan')}
          </Button>
          <Button wide look="plain" onTap={() => close()}>
            {t('Cancel', 'Batal')}
          </Button>
        </div>
      }
    >
      <p className={styles.about}>
        {t(
          `A moderator reads it and replies in your feedback history. ${name} isn't told who reported them.`,
          `Moderator membacanya dan membalas di riwayat masukanmu. ${name} tidak diberi tahu siapa yang melapor.`,
        )}
      </p>
      <Reasons chosen={reason} onChoose={(one) => form.choose(one)} />
      <TextArea
        label={t('Details (optional)', 'Detail (opsional)')}
        placeholder={t('When and where it happened', 'Waktu dan tempat kejadiannya')}
        rows={2}
        maxLength={longestDetails}
        hint={`${details.length}/${longestDetails}`}
        value={details}
        onChange={(text) => form.write(text)}
      />
    </SheetContent>
  );
}

function Reasons({
  chosen,
  onChoose,
}: {
  chosen: ReportReason | null;
  onChoose: (reason: ReportReason) => void;
}) {
  const t = useText();
  const name = useId();
  return (
    <fieldset className={styles.reasons}>
      <legend>{t('What happened', 'Apa yang terjadi')}</legend>
      {ReportReason.members.map((reason) => (
        <label key={reason}>
          <input
            type="radio"
            name={name}
            checked={reason === chosen}
            onChange={() => onChoose(reason)}
          />
          {t(reportReasonLabels[reason])}
        </label>
      ))}
    </fieldset>
  );
}
