import { urlOrNull } from '../../records/json/values';
import { authCallbackPath } from '../auth-portal';
import { readInAppLink } from '../in-app-link';

/**
 * What the application for phones adds to its web view: one method each, in `Phone.java`. They answer at
 * once and may throw; what takes time is told later as an event.
 */
export interface Phone {
  /** What has happened since the last time: a JSON array of `PhoneEvent`. */
  takeEvents(): string;
  readSecret(key: string): string | null | undefined;
  writeSecret(key: string, text: string): void;
  deleteSecret(key: string): void;
  /** Asks the learner where to put it. */
  saveFile(name: string, type: string, content: string): void;
  /** A web view refuses that to every page. */
  copyText(text: string): void;
  /** False when nothing on the phone opens it. */
  openLink(address: string): boolean;
  /** Whether it is set to dark colours: of that a web view hears only when it opens. */
  isDark(): boolean;
  /** The system's bars, in the form #rrggbb; `isDark` where their signs have to be light. */
  colorBars(color: string, isDark: boolean): void;
  speak(id: string, text: string, rate: number): void;
  stopSpeaking(): void;
  /** A `CameraPermission`. */
  cameraPermission(): string;
  /** Those of this application. False when they did not open. */
  openSettings(): boolean;
  permissionToNotify(): string;
  askToNotify(): void;
  /** What `phone-push.ts` plans, as JSON; an empty text takes back the last. */
  planReminders(plan: string): void;
  hasReviewWidget(): boolean;
  /** An empty text removes the key. */
  saveWidgetText(key: string, text: string): void;
  drawReviewWidget(): void;
}

declare global {
  /** Only inside of the application for phones. */
  var phone: Phone | undefined;
  /** Called when there are events to take. */
  var hearPhone: (() => void) | undefined;
}

export type PhoneEventKind =
  | 'share'
  | 'selection'
  | 'link' // the end of a sign-in
  | 'place' // another link that leads here, as a location
  | 'unopened'
  | 'tapped'
  | 'permission'
  | 'settings' // those of the phone may have changed
  | 'spoken'
  | 'unspeakable';

type PhoneEvent = readonly [kind: PhoneEventKind, text: string];

/** What the phone tells waits here until somebody listens: a shared text may come before the first page. */
export class PhoneEvents {
  private waiting: readonly PhoneEvent[] = [];
  private readonly listeners = new Map<PhoneEventKind, (text: string) => void>();

  constructor(private readonly phone: Pick<Phone, 'takeEvents'>) {
    globalThis.hearPhone = () => this.hear();
    this.hear();
  }

  /** The first of that kind which nobody has heard yet. */
  take(kind: PhoneEventKind): string | null {
    const first = this.waiting.find((event) => event[0] === kind);
    this.waiting = this.waiting.filter((event) => event !== first);
    return first?.[1] ?? null;
  }

  /** One listener a kind; returns the way to stop. */
  listen(kind: PhoneEventKind, told: (text: string) => void): () => void {
    this.listeners.set(kind, told);
    // Whoever listens is often not ready yet.
    queueMicrotask(() => this.handOut());
    return () => {
      if (this.listeners.get(kind) === told) this.listeners.delete(kind);
    };
  }

  private hear(): void {
    const news = JSON.parse(this.phone.takeEvents()) as readonly PhoneEvent[];
    this.waiting = [...this.waiting, ...news.map(withPlace)];
    this.handOut();
  }

  private handOut(): void {
    const events = this.waiting;
    this.waiting = events.filter(([kind]) => !this.listeners.has(kind));
    for (const [kind, text] of events) this.listeners.get(kind)?.(text);
  }
}

function withPlace(event: PhoneEvent): PhoneEvent {
  const [kind, text] = event;
  const url = urlOrNull(text);
  if (kind !== 'link' || url?.pathname === authCallbackPath) return event;
  return ['place', readInAppLink(url && url.pathname + url.search) ?? '/'];
}
