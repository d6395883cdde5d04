import { createServer } from '../../../server/app';
import { seed, teacher } from '../../../server/shared/learners';
import type { Routes } from '../../../server/shared/routes';
import type { ProductEvent } from '../data/telemetry/product-events';
import { telemetryContextProvider, telemetryEmitterProvider } from '../data/telemetry/providers';
import type { TelemetryContext, TelemetryEnvelope } from '../data/telemetry/telemetry-context';
import type { TelemetryEmitter } from '../data/telemetry/telemetry-emitter';
import { authPortalProvider, type AuthPortal } from '../platform/auth-portal';
import { clockProvider } from '../platform/clock';
import { networkClassProvider } from '../platform/connectivity';
import { HeldClock } from '../platform/held-clock';
import { providerFailureLogger } from '../platform/log';
import { MemoryStorage } from '../platform/memory-storage';
import { ownerProvider, Prefs, prefsProvider } from '../platform/prefs';
import { secureStoreProvider, type SecureStore } from '../platform/secure-store';
import { TestLines } from '../platform/test-lines';
import { takeTurnProvider, turnsOfOneWindow } from '../platform/turns';
import { answerLineProvider, sessionLineProvider } from '../platform/windows';
import { hapticsProvider } from '../senses/haptics';
import { SoundCues, soundCuesProvider } from '../senses/sound-cues';
import { Container } from '../state/container';
import { override, type Override } from '../state/provider';
import { appEnvProvider, resolveAppEnv } from '../system/environment';
import { adoptionQueueProvider, type AdoptionQueue } from './adoption';
import { apiSettingsProvider, clientIdentityProvider, fetchProvider } from './api';
import { passwordSignInProvider } from './auth-forms';
import { currentOwner, sessionProvider } from './session';

/** Has studied for a while, and has friends. */
export const dewi = seed.email;
/** Has just begun. */
export const budi = 'budi@velunkora.test';
/** Teaches a class. */
export const rina = teacher.email;

const env = resolveAppEnv({ flavor: 'dev', apiBaseUrl: 'http://server.test' });

const envelope: TelemetryEnvelope = {
  anonymousId: 'installation',
  sessionId: 'run',
  platform: 'android',
  appVersion: '0.0.1',
  buildNumber: 1,
  flavor: 'dev',
  osVersion: null,
  deviceModel: null,
  locale: null,
  route: null,
  connectivity: 'wifi',
};

interface Received {
  readonly method: string;
  readonly path: string;
  readonly body: unknown;
}

/** The browser of a device; the test says what the learner does in it. */
class TestBrowser implements AuthPortal {
  readonly opened: string[] = [];
  canOpen = true;
  launchLink: string | null = null;
  /** Sends the learner back to the application. */
  follow = (_link: string): void => {};

  initialLink = async () => this.launchLink;
  listen(told: (link: string) => void) {
    this.follow = told;
    return () => {};
  }
  async openInBrowser(address: string) {
    this.opened.push(address);
    return this.canOpen;
  }
}

/** A device for tests: its stores last over restarts, and the test holds its clock and its line. */
export class TestDevice {
  readonly clock = new HeldClock(Date.now());
  readonly storage = new MemoryStorage();
  readonly secure = new Map<string, string>();
  /** What waits to be sent, by the texts of the requests. */
  queue: string[] = [];
  readonly browser = new TestBrowser();
  /** What was reported of the learner's way. */
  readonly events: ProductEvent[] = [];
  isOnline = true;
  /** Answers wait for it. */
  gate: Promise<void> = Promise.resolve();
  private isNextAnswerLost = false;
  private readonly lines = new TestLines((message, told) => told(structuredClone(message)));

  constructor(readonly server: Routes = createServer()) {}

  /** More overrides make more of the device real. */
  async open(more: readonly Override[] = []): Promise<TestWindow> {
    const window = new TestWindow(this, this.container(more));
    await window.session.restored;
    return window;
  }

  /** Holds back all answers until the returned function is called. */
  holdAnswers(): () => void {
    let open = () => {};
    this.gate = new Promise((resolve) => (open = resolve));
    return open;
  }

  /** The next request is carried out, and its answer never arrives. */
  loseNextAnswer(): void {
    this.isNextAnswerLost = true;
  }

  /** Sets one of the server's switches for tests. */
  async tellServer(name: string, data: object): Promise<void> {
    await this.server.request(`/test/${name}`, { method: 'POST', body: JSON.stringify(data) });
  }

  /** The next request there is refused for good, not only for now. */
  refuseNext(path: string): Promise<void> {
    const body = { ok: false, error: 'NO', code: 'NO' };
    return this.tellServer('faults', { path, status: 403, body });
  }

  /** All requests to places that begin so. */
  async received(path: string): Promise<readonly Received[]> {
    const reply = await this.server.request('/test/requests');
    const { data } = (await reply.json()) as { data: Received[] };
    return data.filter((request) => request.path.startsWith(path));
  }

  /** What was sent to such places to change something there. */
  async sent(path: string): Promise<readonly unknown[]> {
    const requests = await this.received(path);
    return requests.filter(({ method }) => method !== 'GET').map(({ body }) => body);
  }

  private container(more: readonly Override[]): Container {
    const identity = { platform: 'android', buildNumber: 1, version: '0.0.1', packageName: 'x' };
    const own = [
      override(secureStoreProvider, () => this.store),
      override(sessionLineProvider, () => this.lines.open(sessionLineProvider)),
      override(answerLineProvider, () => this.lines.open(answerLineProvider)),
      override(authPortalProvider, () => this.browser),
      override(prefsProvider, () => new Prefs(this.storage)),
      override(ownerProvider, currentOwner),
      override(clockProvider, () => this.clock),
      override(networkClassProvider, () => 'wifi'),
      override(takeTurnProvider, turnsOfOneWindow),
      override(clientIdentityProvider, () => identity),
      override(hapticsProvider, () => () => {}),
      override(soundCuesProvider, () => new SoundCues(() => 0)),
      override(telemetryContextProvider, () => ({ envelope }) as TelemetryContext),
      override(telemetryEmitterProvider, () => this.telemetry as TelemetryEmitter),
      override(appEnvProvider, () => env),
      override(apiSettingsProvider, () => ({ baseUrl: env.apiBaseUrl, isVerbose: false })),
      override(fetchProvider, () => this.fetch),
      override(adoptionQueueProvider, () => this.outbox),
    ];
    return new Container([...own, ...more], [providerFailureLogger]);
  }

  private readonly store: SecureStore = {
    read: async (key) => this.secure.get(key) ?? null,
    write: async (key, text) => void this.secure.set(key, text),
    delete: async (key) => void this.secure.delete(key),
  };

  private readonly telemetry: Partial<TelemetryEmitter> = {
    trackEvent: (event) => void this.events.push(event),
  };

  private readonly outbox: AdoptionQueue = {
    enqueueMutation: async (_id, kind, path) => void this.queue.push(`${kind} ${path}`),
    keepLessonStep: async () => {},
    waitingSettings: async () => ({}),
    patchAccountSettings: async (patch) =>
      void this.queue.push(`settings ${JSON.stringify(patch)}`),
    postTourCompletion: async (id) => void this.queue.push(`tour ${id}`),
    dropPreviousAccountQueue: async () => void (this.queue = []),
  };

  private readonly fetch = async (address: string, init: RequestInit): Promise<Response> => {
    if (!this.isOnline) throw new Error('offline');
    const isLost = this.isNextAnswerLost;
    this.isNextAnswerLost = false;
    const answer = Promise.resolve(this.server.fetch(new Request(address, init)));
    const response = await this.clock.waitFor(answer);
    if (isLost) throw new Error('the line was cut');
    await this.gate;
    return response;
  };
}

/** The application, open on a device. */
export class TestWindow {
  constructor(
    readonly device: TestDevice,
    readonly container: Container,
  ) {}

  get session() {
    return this.container.control(sessionProvider);
  }

  /** Who is signed in, or else the state of the session. */
  get who(): string {
    const session = this.container.read(sessionProvider);
    return session.is === 'active' ? session.account.email : session.is;
  }

  async signIn(email = seed.email, password = seed.password) {
    this.container.invalidate(passwordSignInProvider);
    const stop = this.container.subscribe(passwordSignInProvider, () => {});
    await this.container.control(passwordSignInProvider).submit(email, password);
    const state = this.container.read(passwordSignInProvider);
    stop();
    return state;
  }
}
