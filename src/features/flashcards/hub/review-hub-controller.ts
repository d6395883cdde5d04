import { localeControllerProvider } from '../../../core/account/locale';
import { provider } from '../../../core/account/provider';
import { whenOnline } from '../../../core/platform/online';
import { flag, initial, int } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { controller, RecordController } from '../../../core/state/notifier';
import { unlessStoreFails } from '../data/unless-store-fails';
import { FlashcardHub, withCountsOf } from './flashcard-hub';
import { hubRepositoryProvider } from './hub-repository';

class ReviewHubState extends record('ReviewHubState', {
  hub: initial(FlashcardHub, new FlashcardHub({})),
  isLoading: initial(flag, true),
  /** More cards may be on their way to this device. */
  isFetching: initial(flag, true),
  /** Reviews that wait for a connection. */
  queued: initial(int, 0),
  /** The reverse deck is being switched. */
  isBusy: initial(flag, false),
}) {}

/** What there is to study, for every page that leads into reviews. */
class ReviewHubController extends RecordController<ReviewHubState> {
  private loads = 0;

  build(): ReviewHubState {
    this.ref.watch(hubRepositoryProvider);
    whenOnline(this.ref, () => {
      if (this.state.hub.missing.size > 0) void this.openReviewHub();
    });
    // What the cards show is kept in the learner's language.
    this.ref.listen(localeControllerProvider, () => void this.openReviewHub());
    queueMicrotask(() => void this.openReviewHub());
    return new ReviewHubState({});
  }

  /** The last load to begin has the last word. */
  async loadReviewHub(): Promise<void> {
    const { ref } = this;
    const load = ++this.loads;
    const hubs = ref.read(hubRepositoryProvider);
    this.change({ isLoading: true });
    const hub = await hubs.loadFlashcardHub((own) => {
      // What was just reviewed counts at once, however long the server takes. The first picture waits for it.
      const isWanted = ref.alive && load === this.loads && this.state.isLoading;
      const isFirst = this.state.hub.decks.size === 0;
      const isPart = own.missing.size > 0;
      if (isWanted && isFirst === isPart) {
        this.change({ hub: isPart ? own : withCountsOf(own, this.state.hub) });
      }
    });
    const queued = await unlessStoreFails(hubs.pendingReviewCount());
    if (!ref.alive || load !== this.loads) return;
    this.change({ hub, queued: queued ?? this.state.queued, isLoading: false });
  }

  async toggleReverseDeck(enabled: boolean): Promise<void> {
    const { ref, state } = this;
    if (state.isBusy) return;
    this.loads++; // what is being loaded does not know of it yet
    this.state = state.copy({ hub: state.hub.copy({ reverseEnabled: enabled }), isBusy: true });
    const reverseEnabled = await ref.read(hubRepositoryProvider).setReverseDeck(enabled);
    if (!ref.alive) return;
    const hub = this.state.hub.copy({ reverseEnabled });
    this.change({ hub, isBusy: false });
    await this.openReviewHub(); // with what the cards show
  }

  /** Also prepares this device for a time without a connection. */
  private async openReviewHub(): Promise<void> {
    const { ref } = this;
    this.change({ isFetching: true });
    await this.loadReviewHub();
    await unlessStoreFails(ref.read(hubRepositoryProvider).fetchAllCards());
    if (ref.alive) await this.loadReviewHub();
    if (ref.alive) this.change({ isFetching: false });
  }
}

export const reviewHubControllerProvider = provider(
  'reviewHubControllerProvider',
  controller(() => new ReviewHubController()),
);
