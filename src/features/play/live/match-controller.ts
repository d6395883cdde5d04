import { family } from '../../../core/account/provider';
import { sentWorkProvider } from '../../../core/data/sync/sent-work';
import { clockProvider } from '../../../core/platform/clock';
import { delayed, type Delayed } from '../../../core/platform/delayed';
import { onResume } from '../../../core/platform/lifecycle';
import { isTrue, mapOrEmpty } from '../../../core/records/json/values';
import type { Duration } from '../../../core/records/time';
import { controller, Notifier } from '../../../core/state/notifier';
import { forfeitProvider, type Forfeit } from './forfeit';
import { applyVersusEvent } from './match-events';
import { newMatch, type MatchState } from './match-state';
import { versusSocketProvider, type VersusPacket, type VersusSocketClient } from './versus-socket';
import type { VersusError } from './wire';

/** How long (ms) an answer waits for its result before it is sent once more. */
const patience: Duration = 6000;

/** Follows one match, and sends what the learner does in it. What is right, the server says. */
export class MatchController extends Notifier<MatchState, string> {
  private client!: VersusSocketClient;
  private forfeit!: Forfeit;
  private resend!: Delayed;
  private hasToldBot = false;
  private isGivenUp = false;
  /** Whoever has answered anything earns XP at the end. */
  private hasAnswered = false;

  build(): MatchState {
    const { ref, key: matchId } = this;
    this.forfeit = ref.watch(forfeitProvider);
    this.client = ref.watch(versusSocketProvider);
    this.resend = delayed(ref, patience, { whenLeft: 'drop' });
    this.hasToldBot = false;
    this.isGivenUp = false;
    this.hasAnswered = false;
    ref.onDispose(
      this.client.listen({
        packet: (packet) => this.onMatchPacket(packet),
        refused: (error) => this.onMatchError(error),
        link: (link) => link === 'connected' && this.resyncMatch(),
      }),
    );
    if (typeof document !== 'undefined') ref.onDispose(onResume(() => this.resyncMatch()));
    ref.onDispose(this.client.hold());
    queueMicrotask(() => this.begin());
    return newMatch(matchId);
  }

  /** Once is enough: the others would wait in vain for a press that a cut line has swallowed. */
  sendReady(): void {
    this.state = { ...this.state, isReady: true };
    this.client.emitVersusEvent('versus:ready');
  }

  /** Also leaves a waiting room. The server says what follows. */
  forfeitMatch(): void {
    this.isGivenUp = true;
    this.forfeit.give(this.key);
  }

  /** One answer a question. `elapsed` is only told: the server has a clock of its own. */
  submitAnswer(answer: unknown, elapsed: Duration | null): void {
    const { answered, answerPending, index } = this.state;
    if (answered || answerPending) return;
    const timeMs = Math.trunc(elapsed ?? 0);
    const send = () =>
      this.client.emitVersusEvent('versus:answer', { questionIndex: index, answer, timeMs });
    send();
    this.state = { ...this.state, answerPending: true };
    this.resend.schedule(send);
  }

  private begin(): void {
    if (!this.ref.alive) return;
    for (const packet of this.client.begunRoom(this.key)) this.onMatchPacket(packet);
    this.resyncMatch();
  }

  /** Asks where the match stands: after a cut line, a sleep or a reload. */
  private resyncMatch(): boolean {
    if (this.state.phase === 'result') return true;
    return this.client.emitVersusEvent('versus:sync', { matchId: this.key });
  }

  private onMatchPacket({ event, payload }: VersusPacket): void {
    const json = mapOrEmpty(payload);
    if (event === 'versus:rejoin:available') {
      if (json.matchId === this.key)
        this.client.emitVersusEvent('versus:rejoin', { matchId: this.key });
      return;
    }
    // Given up on the learner's other device, perhaps.
    const isElsewhere = event === 'versus:status:result' && json.matchId !== this.key;
    if (isElsewhere && !this.isGivenUp) this.resyncMatch();
    const isWaiting = this.state.isReady && this.state.phase === 'lobby';
    if (event === 'versus:joined' && isWaiting) this.sendReady();
    if (event === 'versus:joined' && !this.hasToldBot) this.tellBot(json.players);
    const next = applyVersusEvent(this.state, event, payload, this.ref.read(clockProvider).now());
    if (next === this.state) return;
    // Out of the match, what waits is not an answer but the question where the match stands.
    const isOut = this.state.phase === 'lobby' && next.phase === 'lobby';
    if (!next.answerPending && !isOut) this.resend.cancel();
    this.hasAnswered ||= event === 'versus:answer:result';
    const isPlayed = next.summary !== null && this.state.summary === null;
    if (isPlayed && this.hasAnswered && !this.isGivenUp) {
      this.ref.read(sentWorkProvider).noteXp();
    }
    this.state = next;
  }

  /** A bot waits until this device can show the match. */
  private tellBot(players: unknown): void {
    const hasBot =
      Array.isArray(players) && players.some((player) => isTrue(mapOrEmpty(player).isBot));
    if (hasBot)
      this.hasToldBot = this.client.emitVersusEvent('versus:bot:client-ready', {
        matchId: this.key,
      });
  }

  private onMatchError({ code, event }: VersusError): void {
    const isElsewhere = code === 'alreadyInMatch';
    const isShut = isElsewhere || code === 'notInMatch';
    if (isShut && (event === 'versus:sync' || event === 'versus:rejoin')) {
      this.end(isElsewhere);
      return;
    }
    if (event && isOfTheLobby(event)) return;
    this.resend.cancel();
    if (code === 'rateLimited') this.resend.schedule(() => this.resyncMatch()); // by then it may be asked again
    const { phase } = this.state;
    if (phase !== 'countdown' && phase !== 'playing') return;
    this.state = { ...this.state, phase: 'lobby', answerPending: false, questionDeadline: null };
    // The match may well go on: then the answer brings the learner back into it.
    this.resyncMatch();
  }

  /** The server does not know the match any more, or not this player in it. */
  private end(isElsewhere: boolean): void {
    if (this.state.phase === 'result') return;
    this.state = { ...this.state, phase: 'result', isElsewhere, questionDeadline: null };
  }
}

const isOfTheLobby = (event: string) =>
  event.startsWith('versus:queue:') ||
  ['versus:status:check', 'versus:penalty:check', 'versus:create', 'versus:join'].includes(event);

export const matchControllerProvider = family(
  'matchControllerProvider',
  controller(() => new MatchController()),
);
