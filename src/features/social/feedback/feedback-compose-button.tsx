/*
 * Opens the sheet for a new message and, once it closes with a thread, goes to that conversation.
 * When the told allowance is 0, a tap gives a notice instead and the icon is an hourglass.
 */
import { FloatingButton } from '../../../core/design/components/floating-button';
import { editIcon, hourglassTopIcon } from '../../../core/design/icons/catalogue';
import { useOverlays } from '../../../core/design/overlay/overlays';
import { useRouter } from '../../../core/router/context';
import { both, useText } from '../../../core/text/language';
import { useFeedbackLeft } from './feedback-allowance';
import { FeedbackComposeSheet } from './feedback-compose-sheet';
import type { FeedbackThread } from './feedback-thread';
import { feedbackThreadPath } from './feedback-thread-card';

export function FeedbackComposeButton() {
  const t = useText();
  const overlays = useOverlays();
  const router = useRouter();
  // Null, when the server has not told, passes as well: null !== 0 is true. The server can still
  // refuse the message then.
  const canCompose = useFeedbackLeft() !== 0;
  const label = t('Send feedback', 'Kirim masukan');
  const compose = async () => {
    if (!canCompose) return overlays.notice(usedUp);
    const thread = await overlays.sheet<FeedbackThread>(
      label,
      (close) => <FeedbackComposeSheet close={close} />,
      { staysOpen: true },
    );
    // Closing without sending gives no thread. The place is checked after the wait, so a learner
    // who has left the inbox is not pulled away.
    if (thread && router.location === '/feedback') await router.push(feedbackThreadPath(thread.id));
  };
  return (
    <FloatingButton icon={canCompose ? editIcon : hourglassTopIcon} onTap={() => void compose()}>
      {label}
    </FloatingButton>
  );
}

const usedUp = both(
  "Today's limit is used up. It refills when your day turns over.",
  'Jatah hari ini habis. Terisi lagi saat harimu berganti.',
);
