/*
 * Shows one thread in the inbox and opens its conversation on a tap. Chips tell the category and
 * whether it is answered, and a report adds whom it is about and why. Parts without content are
 * left out, so a card can be little more than a chip and a date.
 */
import { Pill } from '../../../core/design/components/badges';
import { Card } from '../../../core/design/components/card';
import { MixedText } from '../../../core/design/components/mixed-text';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { shortDate } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import { ReportReason, reportReasonLabel } from '../report/report-reason';
import { feedbackCategoryLabel, type FeedbackThread } from './feedback-thread';

import styles from './feedback.module.css';

/**
 * The compose button uses it too, so a new thread and a tapped card lead to the same page: id 7
 * gives /feedback/7.
 */
export const feedbackThreadPath = (id: number) => to('/feedback/:id', { id: String(id) });

/** How a conversation began. */
export function FeedbackThreadCard({ thread }: { thread: FeedbackThread }) {
  const t = useText();
  const locale = useUiLocale();
  const router = useRouter();
  const { id, category, message, createdAt, anonymous, isAnswered, reportedUserName } = thread;
  // A missing or unknown reason becomes 'other', so the line about a reported user has something
  // after its colon. It is worked out for every thread but shown just where a name is present.
  const reason = t(reportReasonLabel(ReportReason.fromWire(thread.reportReason) ?? 'other'));
  return (
    <Card onTap={() => void router.push(feedbackThreadPath(id))}>
      <span className={styles.thread}>
        <span className={styles.head}>
          <span className={styles.chips}>
            <Pill>{t(feedbackCategoryLabel(category))}</Pill>
            {isAnswered && <Pill tone="ok">{t('Answered', 'Dibalas')}</Pill>}
          </span>
          <span className={styles.aside}>{shortDate(createdAt, locale)}</span>
        </span>
        {reportedUserName !== null && (
          <strong>
            {t(`About ${reportedUserName}: ${reason}`, `Tentang ${reportedUserName}: ${reason}`)}
          </strong>
        )}
        {message !== '' && (
          <span className={styles.beginning}>
            <MixedText text={message} />
          </span>
        )}
        {anonymous && <span className={styles.aside}>{t('Anonymous', 'Anonim')}</span>}
      </span>
    </Card>
  );
}
