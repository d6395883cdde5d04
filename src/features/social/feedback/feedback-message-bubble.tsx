/*
 * Draws one message of a conversation with its author, text, day and time. The markup is the same
 * for both sides; data-author carries the side to the stylesheet, and an author other than the
 * team is headed "You".
 */
import { MixedText } from '../../../core/design/components/mixed-text';
import { clockTime, shortDate } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import type { FeedbackMessage } from './feedback-thread';

import styles from './feedback.module.css';

/** The team speaks at the left, the learner at the right. */
export function FeedbackMessageBubble({ message }: { message: FeedbackMessage }) {
  const t = useText();
  const locale = useUiLocale();
  const { authorKind, body, createdAt } = message;
  return (
    <article className={styles.message} data-author={authorKind}>
      <h2>{authorKind === 'team' ? t('Velunkora team', 'Tim Velunkora') : t('You', 'Kamu')}</h2>
      <p className={styles.bubble}>
        <MixedText text={body} />
      </p>
      <p className={styles.aside}>
        {shortDate(createdAt, locale)}, {clockTime(createdAt, locale)}
      </p>
    </article>
  );
}
