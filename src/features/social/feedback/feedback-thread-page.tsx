/*
 * Shows one conversation and lets the learner add to it. The thread id ties the parts together: it
 * picks the messages, the draft of the reply and the name under which a sending reply is known.
 * The history and the reply bar share no props beyond that id; sendReply changes the messages, and
 * the page redraws from the provider.
 */
import { useRef } from 'react';

import { ReadingView, useKeptFresh, useRefresh } from '../../../core/data/status/reading-view';
import { BackLink } from '../../../core/design/components/back-link';
import { ComposerBar } from '../../../core/design/components/composer';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { PullToRefresh } from '../../../core/design/components/pull-to-refresh';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { useEndInSight } from '../../../core/design/end-in-sight';
import { scheduleIcon } from '../../../core/design/icons/catalogue';
import { useIsBusy } from '../../../core/design/overlay/command';
import { to } from '../../../core/places';
import { settingsBootstrapControllerProvider } from '../../../core/settings/account-settings';
import { notificationPrefValue } from '../../../core/settings/notification-prefs';
import { useNotifier, useScope, useWatch } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import { feedbackThreadControllerProvider, sendingReply, sendReply } from './feedback-conversation';
import { feedbackDraft } from './feedback-draft';
import { FeedbackGate } from './feedback-gate';
import { FeedbackMessageBubble } from './feedback-message-bubble';
import type { FeedbackMessage } from './feedback-thread';

import styles from './feedback.module.css';

/** What the learner and the team have written to each other. */
export function FeedbackThreadPage({ id }: { id: number }) {
  // As in the inbox, the hooks wait inside the gate.
  return (
    <FeedbackGate>
      <Conversation id={id} />
    </FeedbackGate>
  );
}

function Conversation({ id }: { id: number }) {
  const t = useText();
  const conversation = feedbackThreadControllerProvider(id);
  const refresh = useRefresh(conversation);
  const history = useRef<HTMLDivElement>(null);
  // Null while no messages are known, which differs from 0 for a conversation that loaded empty.
  // Just the length is picked, as useEndInSight needs the number and not the texts.
  const count = useWatch(conversation, ({ known }) => known?.value.length ?? null);
  useKeptFresh(conversation); // the team may have answered
  useEndInSight(history, count);
  // The reply bar stands outside the ReadingView, so the learner can write while the history loads
  // or after it has failed.
  return (
    <div className={styles.conversation}>
      <div ref={history} className={styles.history}>
        <PullToRefresh onRefresh={refresh}>
          <PageFrame>
            <BackLink fallback={to('/feedback')} />
            <PageHeader title={t('Conversation', 'Percakapan')} />
            <ReadingView
              of={conversation}
              skeleton={<LoadingStateView label={t('Conversation', 'Percakapan')} />}
              failedTitle={notLoaded}
            >
              {(messages) => <FeedbackMessageList messages={messages} />}
            </ReadingView>
          </PageFrame>
        </PullToRefresh>
      </div>
      <FeedbackReplyBar id={id} />
    </div>
  );
}

const notLoaded = both("The conversation didn't load", 'Percakapan gagal dimuat');

function FeedbackMessageList({ messages }: { messages: readonly FeedbackMessage[] }) {
  const t = useText();
  // While the settings are not known this is false, so the page does not promise a notification
  // that may be switched off.
  const isTold = useWatch(
    settingsBootstrapControllerProvider,
    ({ known }) => known !== null && notificationPrefValue(known.value, 'feedbackReply'),
  );
  const waiting = t(isTold ? noReplyButNews : noReply);
  if (messages.length === 0) {
    return <EmptyStateView size="large" icon={scheduleIcon} title={waiting} />;
  }
  // One message from the team anywhere is enough: after team, learner the waiting line stays away.
  // That differs from isAnswered on a thread, which tells who wrote last.
  const isAnswered = messages.some(({ authorKind }) => authorKind === 'team');
  return (
    <div className={styles.messages}>
      {messages.map((message) => (
        <FeedbackMessageBubble key={message.id} message={message} />
      ))}
      {!isAnswered && <p className={styles.waiting}>{waiting}</p>}
    </div>
  );
}

/**
 * The two sentences differ in one promise. Either can fill the empty state or stand below the
 * learner's own messages.
 */
const noReplyButNews = both(
  'No reply yet. A notification will arrive when there is one.',
  'Belum ada balasan. Notifikasi akan masuk begitu ada.',
);
const noReply = both(
  'No reply yet. It will appear here.',
  'Belum ada balasan. Balasannya akan muncul di sini.',
);

/**
 * For replies; the compose sheet holds its own limit for new messages.
 */
const longest = 2000;

/**
 * Passes no text to sendReply, which seals the draft kept under the same String(id). Another key
 * here would show one draft and send a different one. The busy name holds the id as well, so a
 * reply on its way in thread 7 does not lock the bar of thread 8.
 */
function FeedbackReplyBar({ id }: { id: number }) {
  const t = useText();
  const scope = useScope();
  const [{ text }, draft] = useNotifier(feedbackDraft(String(id)));
  return (
    <ComposerBar
      text={text}
      longest={longest}
      hint={t('Write a reply or add details', 'Tulis balasan atau info tambahan')}
      action={t('Reply', 'Balas')}
      busy={useIsBusy(sendingReply(id))}
      onWrite={(written) => draft.write({ text: written })}
      onSend={() => void sendReply(scope, id)}
    />
  );
}
