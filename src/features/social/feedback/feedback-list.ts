import { provider } from '../../../core/account/provider';
import { PagedListController } from '../../../core/data/paged-list-controller';
import { controller } from '../../../core/state/notifier';
import { feedbackAllowance } from './feedback-allowance';
import { feedbackDraft } from './feedback-draft';
import { feedbackPageSize, feedbackRepositoryProvider } from './feedback-repository';
import type { FeedbackThread } from './feedback-thread';
import { postFeedback } from './post-feedback';

/** What the learner has written to the team, the newest first. */
class FeedbackListController extends PagedListController<FeedbackThread, null> {
  protected readonly pageSize = feedbackPageSize;

  build = () => this.begin(null);

  protected idOf = ({ id }: FeedbackThread) => id;

  protected fetchPage = (_: null, page: number) =>
    this.ref.read(feedbackRepositoryProvider).fetchMyFeedback(page);

  /**
   * Sends what the learner has written. Null when it has not arrived; without a thread when it has, and
   * its answer could not be read.
   */
  async submit(route: string | null): Promise<{ readonly thread: FeedbackThread | null } | null> {
    const { ref } = this;
    const draft = feedbackDraft('');
    const sent = ref.control(draft).seal();
    const answer = await postFeedback(ref, sent, route);
    if (answer?.is === 'Ok') ref.control(draft).clear(sent);
    if (!ref.alive || !answer) return null;
    const allowance = ref.control(feedbackAllowance);
    if (answer.is === 'Err') {
      if (answer.failure.is === 'rateLimited') allowance.update(() => 0);
      return null;
    }
    allowance.update((left) => Math.max(0, left - 1));
    this.show(answer.value);
    return { thread: answer.value };
  }

  private show(thread: FeedbackThread | null): void {
    const { items, isLoading, failure } = this.state;
    const others = items.filter(({ id }) => id !== thread?.id);
    if (thread) this.publish({ items: [thread, ...others] });
    // An answer on its way may not know of it yet.
    if (!thread || isLoading || failure) void this.refresh();
  }
}

export const feedbackListProvider = provider(
  'feedbackListProvider',
  controller(() => new FeedbackListController()),
  { auto: true },
);
