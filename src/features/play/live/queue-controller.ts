import { provider } from '../../../core/account/provider';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { clockProvider } from '../../../core/platform/clock';
import { ownPrefs } from '../../../core/platform/prefs';
import {
  isTrue,
  listOrEmpty,
  mapOrEmpty,
  readJsonInt,
  readJsonIntOrZero,
  textOrNull,
} from '../../../core/records/json/values';
import type { Time } from '../../../core/records/time';
import { controller, Notifier } from '../../../core/state/notifier';
import { VersusMode } from '../versus/modes';
import { forfeitProvider, type Forfeit } from './forfeit';
import { KeptRoom } from './kept-room';
import {
  versusSocketProvider,
  type VersusLink,
  type VersusPacket,
  type VersusSocketClient,
} from './versus-socket';
import { readMatchPlayer, type MatchPlayer, type VersusError, type VersusNews } from './wire';

/** What the learner is doing in the play lobby. */
type LobbyActivity = 'idle' | 'inQueue' | 'inMatch';

/** The ways into a match. */
type MatchWay = 'quick' | 'ranked' | 'bot' | 'room' | 'code';

/** How the learner stands with the match server, outside of any match. */
export interface QueueState {
  readonly activity: LobbyActivity;
  readonly link: VersusLink;
  /** A connection has failed or was lost; not while the first one is on its way. */
  readonly isCut: boolean;
  /** Pressed, and not answered yet. */
  readonly asked: MatchWay | null;
  /** The place in the line. */
  readonly queuePosition: number | null;
  readonly longWait: boolean;
  readonly matchId: string | null;
  /** The match has just begun for the learner: the page goes there by itself. */
  readonly isCalled: boolean;
  /** It is the one that was searched for, which opens in a moment. */
  readonly isFound: boolean;
  /** Nobody else has come to its room yet, so that the learner may look around. */
  readonly isAlone: boolean;
  /** Who has come to the waiting room while the learner looked at something else. */
  readonly guest: MatchPlayer | null;
  readonly penaltyUntil: Time | null;
  readonly leaveCount: number;
  readonly timedOut: boolean;
  readonly lastError: VersusError | null;
}

export class QueueController extends Notifier<QueueState> {
  private client!: VersusSocketClient;
  private forfeit!: Forfeit;
  /** The room that the learner wants to join by its code. Once they are in, its id is being asked for. */
  private joining: { readonly code: string; readonly isIn: boolean } | null = null;
  /** The match to which the learner has been called already. */
  private answered: string | null = null;
  /** The search that goes on until it finds a match, is stopped or has ended: also over a cut line. */
  private search: (() => boolean) | null = null;
  /** The learner has stopped the search, and the server may not have heard it: the line may be cut. */
  private isStopping = false;
  private room!: KeptRoom;
  /** What the learner has tapped while the first connection was on its way. */
  private tapped: (() => boolean) | null = null;

  build(): QueueState {
    const { ref } = this;
    this.forfeit = ref.watch(forfeitProvider); // told before it is asked whether the learner is in a match
    this.client = ref.watch(versusSocketProvider);
    this.room = new KeptRoom(ref.watch(ownPrefs));
    ref.onDispose(
      this.client.listen({
        packet: (packet) => this.onQueuePacket(packet),
        refused: (error) => this.onQueueError(error),
        link: (link) => this.onQueueLink(link),
      }),
    );
    queueMicrotask(() => {
      if (this.client.link === 'connected') this.checkStatusAndPenalty();
      else void this.client.connectVersusSocket();
    });
    const { link } = this.client;
    return {
      activity: 'idle',
      link,
      isCut: link === 'reconnecting',
      asked: null,
      queuePosition: null,
      longWait: false,
      matchId: null,
      isCalled: false,
      isFound: false,
      isAlone: false,
      guest: null,
      penaltyUntil: null,
      leaveCount: 0,
      timedOut: false,
      lastError: null,
    };
  }

  joinQueue(level: JlptLevel, ranked: boolean): void {
    this.publish({ queuePosition: null, lastError: null, longWait: false, timedOut: false });
    const matchType = ranked ? 'ranked' : 'quick';
    const terms = { matchType, jlptLevel: JlptLevel.wire[level] };
    this.search = () => this.client.emitVersusEvent('versus:queue:join', terms);
    this.isStopping = false;
    this.start(matchType, this.search);
  }

  leaveQueue(): void {
    this.search = null;
    this.isStopping = true;
    this.publish({ activity: 'idle', queuePosition: null, longWait: false });
    this.checkStatusAndPenalty(); // what is still on its way says that the search goes on
  }

  joinByInviteCode(code: string): void {
    const inviteCode = code.trim();
    this.start('code', () => {
      const isSent = this.client.emitVersusEvent('versus:join', { inviteCode });
      this.joining = isSent ? { code: inviteCode.toUpperCase(), isIn: false } : null;
      return isSent;
    });
  }

  startBotMatch(mode: VersusMode, level: JlptLevel): void {
    this.create('bot', mode, level, { matchType: 'bot', vsBot: true, botDifficulty: 'medium' });
  }

  openRoom(mode: VersusMode, level: JlptLevel): void {
    this.create('room', mode, level, { matchType: 'custom', allowKana: false });
  }

  /** The page has gone to the match. */
  forgetCall(): void {
    this.answered = this.state.matchId;
    this.publish({ isCalled: false, matchId: null });
  }

  /** The match that the learner was known to be in, or that stood in the way, has perhaps ended. */
  forgetMatch(): void {
    if (this.state.activity !== 'inMatch' || this.state.isCalled) return;
    this.publish({ activity: 'idle', matchId: null, lastError: null });
    this.checkStatusAndPenalty();
  }

  /** The page that showed it has gone. */
  forgetRefusal(): void {
    this.publish({ lastError: null, timedOut: false });
  }

  checkStatusAndPenalty(): void {
    if (this.isStopping) this.client.emitVersusEvent('versus:queue:leave');
    this.client.emitVersusEvent('versus:status:check');
    this.client.emitVersusEvent('versus:penalty:check');
  }

  private create(way: MatchWay, mode: VersusMode, level: JlptLevel, terms: object): void {
    const what = { mode: VersusMode.wire[mode], jlptLevel: JlptLevel.wire[level] };
    this.start(way, () => this.client.emitVersusEvent('versus:create', { ...what, ...terms }));
  }

  /** Once the line has been cut the page says so, and nothing begins by itself later. */
  private start(way: MatchWay, send: () => boolean): void {
    if (this.state.asked) return;
    this.joining = null;
    const isSent = send();
    this.tapped = isSent || this.state.isCut ? null : send;
    this.publish({ asked: isSent || this.tapped ? way : null, lastError: null });
  }

  private onQueueLink(link: VersusLink): void {
    const isWaitedFor = link === 'connected' && this.tapped !== null;
    this.publish({ link, isCut: link !== 'connected', ...(!isWaitedFor && { asked: null }) });
    if (link === 'connected') {
      this.checkStatusAndPenalty();
      this.tapped?.();
    }
    this.tapped = null;
  }

  private onQueueError(lastError: VersusError): void {
    if (lastError.event === 'versus:forfeit') return; // it is said once more, in other words
    const isInMatch = lastError.code === 'alreadyInMatch';
    const isOfQueue = lastError.event === 'versus:queue:join';
    if (lastError.event === 'versus:join') this.joining = null;
    this.publish({
      lastError,
      asked: null,
      queuePosition: null,
      ...(isOfQueue && !isInMatch && { activity: 'idle' }),
    });
    // So that the way back into that match is shown.
    if (isInMatch) this.client.emitVersusEvent('versus:status:check');
  }

  private onQueuePacket({ event, payload }: VersusPacket): void {
    const json = mapOrEmpty(payload);
    if (event === 'versus:joined') this.enter(textOrNull(json.inviteCode));
    const changes = this.changesOf(event, json);
    if (!changes) return;
    if (changes.isCalled || changes.timedOut) this.search = null;
    // How the learner stands was perhaps asked before they pressed, and is no answer to it.
    const isAnswered = changes.isCalled || event === 'versus:queue:waiting';
    this.publish({ ...changes, ...(isAnswered && { asked: null }) });
  }

  /** A room of their own is given back after a cut line, and is not the one they want to join. */
  private enter(inviteCode: string | null): void {
    const { joining } = this;
    if (!joining || (inviteCode ?? joining.code) !== joining.code) return;
    this.joining = { ...joining, isIn: true };
    this.client.emitVersusEvent('versus:status:check');
  }

  private changesOf(event: string, json: VersusNews): Partial<QueueState> | null {
    switch (event) {
      case 'versus:status:result':
        return this.statusOf(json);
      case 'versus:penalty:status':
        return this.penaltyOf(json);
      case 'versus:queue:waiting': {
        const queuePosition = readJsonIntOrZero(json.position);
        const past = { longWait: false, timedOut: false, lastError: null };
        return { activity: 'inQueue', queuePosition, ...past };
      }
      case 'versus:queue:long_wait':
        return { longWait: true };
      case 'versus:queue:matched':
      case 'versus:created': {
        const matchId = textOrNull(json.matchId) ?? '';
        if (textOrNull(json.inviteCode)) this.room.keep(matchId);
        if (matchId && matchId === this.answered) return null; // told when found, and when made
        const isFound = this.state.isFound || event === 'versus:queue:matched';
        const called = { activity: 'inMatch', matchId, isCalled: true, isFound } as const;
        return { ...called, guest: null, lastError: null };
      }
      case 'versus:joined':
      case 'versus:rejoined':
        if (listOrEmpty(json.players).length < 2) return null;
        this.room.fill();
        return { isAlone: false };
      case 'versus:player:joined':
        return this.callAgain(readMatchPlayer(json.player));
      case 'versus:player:left':
        return this.state.guest?.userId === json.userId ? { isCalled: false, guest: null } : null;
      case 'versus:countdown':
        return this.callAgain(null);
      case 'versus:end':
      case 'versus:cancelled':
        // Before the learner has come; else it was perhaps another match than the one they are in.
        if (this.state.isCalled) return { activity: 'idle', matchId: null, isCalled: false };
        if (this.state.activity === 'inMatch') this.client.emitVersusEvent('versus:status:check');
        return null;
      case 'versus:queue:timeout':
        return { activity: 'idle', timedOut: true, longWait: false, queuePosition: null };
      case 'versus:rejoin:available':
        return { activity: 'inMatch', matchId: textOrNull(json.matchId) ?? '', isAlone: false };
      default:
        return null;
    }
  }

  /** Something happens in a match whose page the learner has left. */
  private callAgain(guest: MatchPlayer | null): Partial<QueueState> | null {
    this.room.fill();
    const { activity, matchId, isCalled, guest: last } = this.state;
    const isKnown = isCalled && !last && guest; // in a match that was found the rival comes, too
    return activity === 'inMatch' && matchId && !isKnown ? { isCalled: true, guest } : null;
  }

  private statusOf({ status, matchId, inviteCode, tournamentId }: VersusNews): Partial<QueueState> {
    this.isStopping = false; // told first, and so heard
    const isPlaying = status === 'in_match' && !this.forfeit.isGiven(matchId);
    const activity = isPlaying ? 'inMatch' : status === 'in_queue' ? 'inQueue' : 'idle';
    const isCalled = this.joining?.isIn === true && activity === 'inMatch';
    if (isCalled) this.joining = null;
    const hasLostPlace = activity === 'idle' && this.state.activity === 'inQueue';
    if (hasLostPlace && this.search?.()) return {};
    const isFree = activity === 'idle' && this.state.lastError?.code === 'alreadyInMatch';
    return {
      activity,
      matchId: textOrNull(matchId) ?? this.state.matchId,
      isAlone: textOrNull(inviteCode ?? tournamentId) !== null || this.room.isAloneIn(matchId),
      ...(isFree && { lastError: null }),
      ...(isCalled && { isCalled, lastError: null }),
    };
  }

  private penaltyOf({ penalized, retryAfter, leaveCount }: VersusNews): Partial<QueueState> {
    const seconds = readJsonInt(retryAfter);
    const until = seconds === null ? this.state.penaltyUntil : this.now + seconds * 1000;
    const penaltyUntil = isTrue(penalized) ? until : null;
    return { penaltyUntil, leaveCount: readJsonIntOrZero(leaveCount) };
  }

  private get now(): Time {
    return this.ref.read(clockProvider).now();
  }

  private publish(changes: Partial<QueueState>): void {
    const isFound = this.state.isFound && (changes.activity ?? 'inMatch') === 'inMatch';
    this.state = { ...this.state, isFound, ...changes };
  }
}

export const queueControllerProvider = provider(
  'queueControllerProvider',
  controller(() => new QueueController()),
  { auto: true },
);
