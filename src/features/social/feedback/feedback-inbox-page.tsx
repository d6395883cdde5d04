/*
 * Shows the learner's conversations with the team in pages, with a floating button for a new one.
 * The gate stands outermost, and the list and the button below it read two separate providers: the
 * list of threads and today's allowance. Sending from the button changes both through the list
 * controller, so this page passes nothing between them.
 */
import { PagedListView } from '../../../core/data/status/paged-list-view';
import { useKeptFresh, useRefresh } from '../../../core/data/status/reading-view';
import { BackLink } from '../../../core/design/components/back-link';
import { List } from '../../../core/design/components/card';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { PullToRefresh } from '../../../core/design/components/pull-to-refresh';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { forumIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { useText } from '../../../core/text/language';
import { feedbackAllowance } from './feedback-allowance';
import { FeedbackComposeButton } from './feedback-compose-button';
import { FeedbackGate } from './feedback-gate';
import { feedbackListProvider } from './feedback-list';
import { FeedbackThreadCard } from './feedback-thread-card';

import styles from './feedback.module.css';

/** What the learner has written to the team, and the way to write more. */
export function FeedbackInboxPage() {
  // The hooks sit in LearnersFeedback and not here, so that they run inside the gate.
  return (
    <FeedbackGate>
      <LearnersFeedback />
    </FeedbackGate>
  );
}

function LearnersFeedback() {
  const t = useText();
  // One pull renews both, or the list could be new while the button still went by an old
  // allowance.
  const refresh = useRefresh(feedbackListProvider, feedbackAllowance);
  useKeptFresh(feedbackAllowance); // a new day may have begun
  return (
    <>
      <PullToRefresh onRefresh={refresh}>
        <PageFrame>
          <BackLink fallback={to('/')} />
          <PageHeader title={t('Feedback', 'Masukan')} />
          <FeedbackInboxList />
        </PageFrame>
      </PullToRefresh>
      <FeedbackComposeButton />
    </>
  );
}

/**
 * Further pages are asked for without a button. The thread id is the key, so a card keeps its
 * identity when a new thread is put in front of it.
 */
function FeedbackInboxList() {
  const t = useText();
  return (
    <div className={styles.threads}>
      <PagedListView
        of={feedbackListProvider}
        skeleton={<LoadingStateView label={t('Feedback', 'Masukan')} />}
        empty={<NothingSent />}
        more={{ automatic: true }}
      >
        {(threads) => (
          <List>
            {threads.map((thread) => (
              <FeedbackThreadCard key={thread.id} thread={thread} />
            ))}
          </List>
        )}
      </PagedListView>
    </div>
  );
}

/**
 * Stands in for the list when it has loaded and holds no thread, apart from the skeleton, which
 * belongs to loading.
 */
function NothingSent() {
  const t = useText();
  return (
    <EmptyStateView
      size="large"
      icon={forumIcon}
      watermark="声"
      title={t('Nothing sent yet', 'Belum ada yang dikirim')}
      body={t(
        "Messages you send show up here, with the team's replies.",
        'Pesan yang kamu kirim muncul di sini, bersama balasan dari tim.',
      )}
    />
  );
}
