import { provider } from '../../../core/account/provider';
import { noticeProvider } from '../../../core/design/overlay/notices';
import { to } from '../../../core/places';
import type { Router } from '../../../core/router/router';
import type { Ref } from '../../../core/state/ref';
import { both, type Both } from '../../../core/text/language';
import { queueControllerProvider, type QueueState } from '../live/queue-controller';
import { versusSocketProvider } from '../live/versus-socket';
import type { MatchPlayer } from '../live/wire';
import { hasCome } from './call-texts';

/**
 * Calls the learner to the match that was found, or that goes on in a waiting room they have left. Who
 * looks at something else by then is told on any page, also when the one where it began is gone: a rival
 * waits.
 */
class MatchCall {
  private router: Router | null = null;
  private takeBack = () => {};

  constructor(private readonly ref: Ref) {}

  /** A page of matches is in front: from there the way leads into the match by itself. */
  answerFrom(router: Router): void {
    this.router = router;
    this.call();
  }

  call(): void {
    const { isCalled, matchId, guest } = this.ref.read(queueControllerProvider);
    this.end();
    if (!isCalled || !matchId || !this.ref.alive) return;
    const match = to('/play/versus/:matchId', { matchId });
    const come = () => this.router?.go(match);
    const place = this.router?.location;
    if (place === match) this.ref.control(queueControllerProvider).forgetCall();
    else if (place === to('/play/versus')) come();
    else this.takeBack = this.notices.call(textFor(guest), { label: playMatch, run: come });
  }

  tellSearchEnded(): void {
    const isAway = this.router?.location !== to('/play/versus');
    if (isAway) this.notices.show({ text: searchEnded });
  }

  end(): void {
    this.takeBack();
    this.takeBack = () => {};
  }

  private get notices() {
    return this.ref.control(noticeProvider);
  }
}

export const searchEnded = both('No opponent found', 'Lawan belum ditemukan');
export const matchIsReady = both('Your next match is ready!', 'Pertandinganmu sudah siap');
export const playMatch = both('Play your match now', 'Mulai pertandinganmu');
const textFor = (guest: MatchPlayer | null): Both =>
  guest ? hasCome(guest.displayName) : matchIsReady;

export const matchCallProvider = provider('matchCallProvider', (ref) => {
  const call = new MatchCall(ref);
  const line = ref.watch(versusSocketProvider);
  let letGo = () => {};
  // Held from here, the search goes on without its page.
  const called = ({ isCalled, matchId, guest }: QueueState) => [isCalled, matchId, guest];
  ref.listen(queueControllerProvider, () => call.call(), called);
  const isBusy = ({ activity }: QueueState) => activity !== 'idle';
  const hold = (busy: boolean) => (busy ? (letGo = line.hold()) : letGo());
  ref.listen(queueControllerProvider, hold, isBusy);
  const hasEnded = ({ timedOut }: QueueState) => timedOut;
  ref.listen(queueControllerProvider, (isOver) => isOver && call.tellSearchEnded(), hasEnded);
  ref.onDispose(() => call.end());
  return call;
});
