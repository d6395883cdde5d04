import { family } from '../../../core/account/provider';
import { sentWorkProvider } from '../../../core/data/sync/sent-work';
import { noticeProvider } from '../../../core/design/overlay/notices';
import { clockProvider } from '../../../core/platform/clock';
import { delayed, type Delayed } from '../../../core/platform/delayed';
import { onResume } from '../../../core/platform/lifecycle';
import { ownPrefs } from '../../../core/platform/prefs';
import { isTrue, mapOrEmpty } from '../../../core/records/json/values';
import type { Duration } from '../../../core/records/time';
import { controller, Notifier } from '../../../core/state/notifier';
import { both } from '../../../core/text/language';
import { forfeitProvider, type Forfeit } from './forfeit';
import { KeptAnswer } from './given-answer';
import { KeptRoom } from './kept-room';
import { applyVersusEvent } from './match-events';
import { ended, answerPending, newMatch, type MatchState } from './match-state';
import { versusSocketProvider, type VersusPacket, type VersusSocketClient } from './versus-socket';
import type { VersusError, VersusNews } from './wire';

/** How long (ms) an answer waits for its result before it is sent once more. */
const patience: Duration = 6000;

/** Follows one match, and sends what the learner does in it. What is right, the server says. */
export class MatchController extends Notifier<MatchState, string> {
  private client!: VersusSocketClient;
  private forfeit!: Forfeit;
  private resend!: Delayed;
  private kept!: KeptAnswer;
  /** The answer has left over the line that is open now, and so will be heard. */
  private isOnItsWay = false;
  private hasToldBot = false;
  private isGivenUp = false;
  /** Whoever has answered anything earns XP at the end. */
  private hasAnswered = false;

  build(): MatchState {
    const { ref, key: matchId } = this;
    this.forfeit = ref.watch(forfeitProvider);
    this.client = ref.watch(versusSocketProvider);
    this.resend = delayed(ref, patience, { whenLeft: 'drop' });
    const own = ref.watch(ownPrefs);
    this.kept = new KeptAnswer(own, matchId);
    this.isOnItsWay = false;
    this.hasToldBot = false;
    this.isGivenUp = false;
    this.hasAnswered = false;
    ref.onDispose(
      this.client.listen({
        packet: (packet) => this.onMatchPacket(packet),
        refused: (error) => this.onMatchError(error),
        link: (link) => {
          this.isOnItsWay = false;
          if (link === 'connected') this.resyncMatch();
        },
      }),
    );
    if (typeof document !== 'undefined') ref.onDispose(onResume(() => this.resyncMatch()));
    ref.onDispose(this.client.hold());
    queueMicrotask(() => this.begin());
    const tournamentId = new KeptRoom(own).tournamentOf(matchId);
    return { ...newMatch(matchId), tournamentId, given: this.kept.find() };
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

  /** One answer a question. */
  submitAnswer(answer: unknown, elapsed: Duration): void {
    const { state } = this;
    if (state.answered || state.given) return;
    const { index, questions } = state;
    const question = questions[index] ?? {};
    const given = { index, question, answer, timeMs: Math.trunc(elapsed) };
    this.kept.keep(given);
    this.state = { ...state, given };
    this.sendAnswer();
  }

  /** And once more if nothing is heard of it: the server takes one for each question. */
  private sendAnswer(): void {
    const send = () => {
      const { given, answered } = this.state;
      if (!given || answered) return;
      const { index: questionIndex, answer, timeMs } = given;
      const told = { questionIndex, answer, timeMs };
      this.isOnItsWay = this.client.emitVersusEvent('versus:answer', told);
    };
    send();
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
    const before = this.state;
    const now = this.ref.read(clockProvider).now();
    this.goOnWith(applyVersusEvent(before, event, payload, now));
    this.follow(event, mapOrEmpty(payload), before);
  }

  /** The device keeps an answer until something is heard of it. */
  private goOnWith(next: MatchState): void {
    if (answerPending(this.state) && !answerPending(next)) this.kept.forget();
    this.state = next;
  }

  /** What some news ask of this device. */
  private follow(event: string, { matchId, players }: VersusNews, before: MatchState): void {
    const { state, key } = this;
    switch (event) {
      case 'versus:rejoin:available':
        if (matchId === key) this.client.emitVersusEvent('versus:rejoin', { matchId });
        break;
      case 'versus:status:result':
        // Given up on the learner's other device, perhaps.
        if (matchId !== key && !this.isGivenUp) this.resyncMatch();
        break;
      case 'versus:joined':
        if (state.isReady && state.phase === 'lobby') this.sendReady();
        if (!this.hasToldBot) this.tellBot(players);
        break;
      case 'versus:rejoined':
        this.comeBack(before);
        break;
      case 'versus:answer:result':
        this.hasAnswered = true;
        break;
      case 'versus:end':
        if (state.summary && !before.summary && this.hasAnswered && !this.isGivenUp) {
          this.ref.read(sentWorkProvider).noteXp();
        }
    }
  }

  /** What was answered goes out, or the learner is told that its question is over. */
  private comeBack(before: MatchState): void {
    const { given, raceMode } = this.state;
    // In a race only the learner's own answer leads to the next question.
    const isTooLate = answerPending(before) && !given && !raceMode;
    if (isTooLate) this.ref.control(noticeProvider).show({ text: perhapsTooLate, edge: 'upper' });
    if (!this.isOnItsWay) this.sendAnswer();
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
    if (this.isGivenUp) return;
    const isElsewhere = code === 'alreadyInMatch';
    const isShut = isElsewhere || ['notInMatch', 'notFound', 'forbidden'].includes(code);
    if (isShut && (event === 'versus:sync' || event === 'versus:rejoin')) {
      this.end(isElsewhere);
      return;
    }
    if (event && isOfTheLobby(event)) return;
    const isBusy = code === 'rateLimited';
    this.isOnItsWay = false;
    this.resend.cancel();
    const isUnanswered = isBusy || event === 'versus:sync' || event === 'versus:ready';
    if (isUnanswered) this.resend.schedule(() => this.resyncMatch()); // by then it may be asked again
    const { state } = this;
    if (state.phase !== 'countdown' && state.phase !== 'playing') return;
    const given = isBusy ? state.given : null; // else it would be refused again and again
    this.goOnWith({ ...state, phase: 'lobby', given, questionDeadline: null });
    // The match may well go on: then the answer brings the learner back into it.
    this.resyncMatch();
  }

  /** The server does not know the match any more, or not this player in it. */
  private end(isElsewhere: boolean): void {
    if (this.state.phase === 'result') return;
    this.goOnWith({ ...this.state, ...ended, isElsewhere });
  }
}

const perhapsTooLate = both(
  'Your last answer may have come too late.',
  'Jawabanmu tadi mungkin terlambat.',
);

const isOfTheLobby = (event: string) =>
  event.startsWith('versus:queue:') ||
  ['versus:status:check', 'versus:penalty:check', 'versus:create', 'versus:join'].includes(event);

export const matchControllerProvider = family(
  'matchControllerProvider',
  controller(() => new MatchController()),
);
