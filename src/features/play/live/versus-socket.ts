import { io, type Socket } from 'socket.io-client';

import { apiSettingsProvider } from '../../../core/account/api';
import { keptSignInProvider } from '../../../core/account/kept-sign-in';
import { localeControllerProvider } from '../../../core/account/locale';
import { provider } from '../../../core/account/provider';
import { sessionProvider } from '../../../core/account/session';
import { clockProvider, type Clock } from '../../../core/platform/clock';
import { onConnectionChange } from '../../../core/platform/connectivity';
import { onResume } from '../../../core/platform/lifecycle';
import { logger } from '../../../core/platform/log';
import { mapOrEmpty } from '../../../core/records/json/values';
import { versusClientEvents, type VersusClientEvent } from './client-events';
import { readVersusError, type VersusError } from './wire';

export type VersusLink = 'disconnected' | 'connected' | 'reconnecting';

const log = logger('velunkora.network');

export interface VersusPacket {
  readonly event: string;
  readonly payload: unknown;
}

interface VersusListener {
  readonly packet?: (packet: VersusPacket) => void;
  readonly refused?: (error: VersusError) => void;
  readonly link?: (link: VersusLink) => void;
}

interface VersusSocketSettings {
  readonly clock: Clock;
  /** Makes the socket, which begins to connect. */
  readonly open: () => Socket;
  /** Done when it is known who plays. */
  readonly ready: Promise<unknown>;
  /** The server has ended the connection: perhaps the learner is not signed in any more. */
  readonly sentAway?: () => void;
}

/** How long (ms) to wait before asking a server again that has sent us away. */
const firstPause = 1000;
const longestPause = 60_000;

/** How long (ms) the line stays when nobody needs it any more: many come back soon. */
const stay = 60_000;

/** The one live connection. It knows nothing of matches. */
export class VersusSocketClient {
  link: VersusLink = 'disconnected';
  private socket: Socket | null = null;
  private isOpening = false;
  private isClosed = false;
  private pause = firstPause;
  private stopRetry = () => {};
  private holds = 0;
  private stopLeaving = () => {};
  private room: readonly VersusPacket[] = [];
  private readonly listeners = new Set<VersusListener>();

  constructor(private readonly settings: VersusSocketSettings) {}

  /** Does nothing when there is a connection, or one on its way. */
  async connectVersusSocket(): Promise<void> {
    if (this.isOpening) return;
    this.isOpening = true;
    await this.settings.ready;
    if (!this.isClosed) this.socket = this.watched(this.settings.open());
  }

  /**
   * Connects until all who hold the line have let go: one that is open all day keeps a phone's radio awake.
   * Returns the way to let go.
   */
  hold(): () => void {
    this.holds++;
    this.stopLeaving();
    void this.connectVersusSocket();
    return () => {
      this.holds--;
      if (this.holds === 0) this.stopLeaving = this.settings.clock.after(stay, () => this.leave());
    };
  }

  /** False when it could not be sent. Nothing waits for a connection: whoever asks repeats what matters. */
  emitVersusEvent(event: VersusClientEvent, payload?: object): boolean {
    if (!versusClientEvents.includes(event)) {
      log.severe(`"${event}" is not in the shared client-event list, so it was not sent`);
      return false;
    }
    if (!this.socket?.connected) return false;
    if (payload) this.socket.emit(event, payload);
    else this.socket.emit(event);
    return true;
  }

  listen(listener: VersusListener): () => void {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  }

  /** What was said of a room before its page could listen. */
  begunRoom(matchId: string): readonly VersusPacket[] {
    const created = mapOrEmpty(this.room[0]?.payload);
    return created.matchId === matchId ? this.room : [];
  }

  /** The device is connected again, or awake: now it is worth a try. */
  retry(): void {
    this.stopRetry();
    const hasGivenUp = this.link === 'disconnected' || !this.socket?.active;
    if (hasGivenUp && !this.socket?.connected) this.socket?.connect();
  }

  disconnectVersusSocket(): void {
    this.isClosed = true;
    this.stopLeaving();
    this.close();
    this.publish('disconnected');
  }

  /** Nobody is told: the line was not cut. */
  private leave(): void {
    this.close();
    this.link = 'disconnected';
    this.isOpening = false;
  }

  private close(): void {
    this.stopRetry();
    this.socket?.offAny();
    this.socket?.off();
    this.socket?.io.off();
    this.socket?.disconnect();
    this.socket = null;
  }

  private watched(socket: Socket): Socket {
    socket.on('connect', () => {
      this.pause = firstPause;
      this.publish('connected');
    });
    socket.on('disconnect', (reason) => {
      if (reason === 'io server disconnect') this.settings.sentAway?.();
      this.publish('reconnecting');
      this.retryLater(socket);
    });
    socket.on('connect_error', () => this.retryLater(socket));
    socket.io.on('reconnect_failed', () => {
      this.publish('disconnected');
      this.retryLater(socket, true);
    });
    socket.io.on('error', (error) => {
      log.fine(`versus transport error: ${String(error)}`);
      this.publish('reconnecting');
    });
    socket.onAny((event: string, payload: unknown) => this.dispatch(event, payload));
    return socket;
  }

  /** The library tries again only where the line was cut, not where the server has closed it. */
  private retryLater(socket: Socket, hasGivenUp = !socket.active): void {
    if (!hasGivenUp || this.isClosed) return;
    this.stopRetry();
    this.stopRetry = this.settings.clock.after(this.pause, () => socket.connect());
    this.pause = Math.min(this.pause * 2, longestPause);
  }

  private publish(link: VersusLink): void {
    if (link === this.link) return;
    this.link = link;
    for (const { link: told } of this.listeners) told?.(link);
  }

  private dispatch(event: string, payload: unknown): void {
    if (event === 'versus:error') {
      const error = readVersusError(payload);
      for (const { refused } of this.listeners) refused?.(error);
      return;
    }
    const packet = { event, payload };
    if (event === 'versus:created') this.room = [packet];
    if (event === 'versus:joined') this.room = [...this.room.slice(0, 1), packet];
    for (const { packet: told } of this.listeners) told?.(packet);
  }
}

/** A new one for each learner: the next must not play as the last. */
export const versusSocketProvider = provider('versusSocketProvider', (ref) => {
  const { baseUrl } = ref.watch(apiSettingsProvider);
  const kept = ref.watch(keptSignInProvider);
  const uiLocale = () => ref.read(localeControllerProvider).locale;
  const client = new VersusSocketClient({
    clock: ref.watch(clockProvider),
    ready: ref.control(sessionProvider).restored,
    sentAway: () => void ref.control(sessionProvider).refreshSession(true),
    open: () =>
      io(new URL(baseUrl).origin, {
        path: '/socket.io/',
        transports: ['websocket', 'polling'],
        tryAllTransports: true,
        reconnectionAttempts: 10,
        reconnectionDelay: 1000,
        reconnectionDelayMax: 5000,
        forceNew: true, // the connection of the last learner may still be closing
        // Asked at each attempt: a token is renewed from time to time.
        auth: (use) =>
          void kept.read().then((token) => use({ ...(token && { token }), uiLocale: uiLocale() })),
      }),
  });
  ref.onDispose(() => client.disconnectVersusSocket());
  if (typeof document !== 'undefined') {
    ref.onDispose(onResume(() => client.retry()));
    ref.onDispose(onConnectionChange(() => client.retry()));
  }
  return client;
});
