import { provider } from '../../../core/account/provider';
import { noticeProvider, type Notice } from '../../../core/design/overlay/notices';
import { to } from '../../../core/places';
import type { Router } from '../../../core/router/router';
import type { Ref } from '../../../core/state/ref';
import { both } from '../../../core/text/language';
import { queueControllerProvider, type QueueState } from '../live/queue-controller';
import { versusSocketProvider } from '../live/versus-socket';

/**
 * Calls the learner to the match that was found. Who looks at something else by then is told on any page,
 * also when the one where the search began is gone: a rival waits.
 */
class MatchCall {
  private router: Router | null = null;
  private notice: Notice | null = null;

  constructor(private readonly ref: Ref) {}

  /** The page where matches begin is in front: from there the way leads into the match by itself. */
  answerFrom(router: Router): void {
    this.router = router;
    this.call();
  }

  call(): void {
    const { isCalled, matchId } = this.ref.read(queueControllerProvider);
    this.hideNotice();
    if (!isCalled || !matchId) return;
    if (this.router?.location === to('/play/versus')) this.open(matchId);
    else this.showNotice(matchId);
  }

  tellSearchEnded(): void {
    const isAway = this.router?.location !== to('/play/versus');
    if (isAway) this.ref.control(noticeProvider).show({ text: searchEnded });
  }

  hideNotice(): void {
    const { ref, notice } = this;
    if (notice && ref.read(noticeProvider) === notice) ref.control(noticeProvider).dismiss();
    this.notice = null;
  }

  private showNotice(matchId: string): void {
    const action = { label: playMatch, run: () => this.open(matchId) };
    this.notice = { text: matchIsReady, action, edge: 'upper', stays: true };
    this.ref.control(noticeProvider).show(this.notice);
  }

  private open(matchId: string): void {
    this.ref.control(queueControllerProvider).forgetCall();
    this.router?.go(to('/play/versus/:matchId', { matchId }));
  }
}

export const searchEnded = both('No opponent found', 'Lawan belum ditemukan');
export const matchIsReady = both('Your next match is ready!', 'Pertandinganmu sudah siap');
export const playMatch = both('Play your match now', 'Mulai pertandinganmu');

export const matchCallProvider = provider('matchCallProvider', (ref) => {
  const call = new MatchCall(ref);
  const line = ref.watch(versusSocketProvider);
  let letGo = () => {};
  // Held from here, the search goes on without its page.
  ref.listen(queueControllerProvider, () => call.call());
  const isBusy = ({ activity }: QueueState) => activity !== 'idle';
  const hold = (busy: boolean) => (busy ? (letGo = line.hold()) : letGo());
  ref.listen(queueControllerProvider, hold, isBusy);
  const hasEnded = ({ timedOut }: QueueState) => timedOut;
  ref.listen(queueControllerProvider, (isOver) => isOver && call.tellSearchEnded(), hasEnded);
  ref.onDispose(() => call.hideNotice());
  return call;
});
