import { authCallbackPath, type AuthPortal } from '../auth-portal';
import { reviewWidget, type HomeWidgetBridge } from '../home-widget';
import type { IncomingTextLine } from '../incoming-text';
import type { SecureStore } from '../secure-store';
import type { Phone, PhoneEvents } from './phone';

/** Encrypted with a key of the phone's key store. */
export const phoneSecureStore = (phone: Phone): SecureStore => ({
  read: async (key) => phone.readSecret(key) ?? null,
  write: async (key, text) => phone.writeSecret(key, text),
  delete: async (key) => phone.deleteSecret(key),
});

export const phoneWidgets = (phone: Phone): HomeWidgetBridge => ({
  placedWidgets: async () => (phone.hasReviewWidget() ? [reviewWidget] : []),
  save: async (key, text) => phone.saveWidgetText(key, text ?? ''),
  update: async () => phone.drawReviewWidget(),
});

/** Also a text that has started the application waits until somebody listens. */
export const phoneTextLine = (events: PhoneEvents): IncomingTextLine => ({
  initial: async () => null,
  listen(told) {
    const ends = (['share', 'selection'] as const).map((source) =>
      events.listen(source, (text) => told({ text, source })),
    );
    return () => ends.forEach((end) => end());
  },
});

/** The sign-in page opens in the phone's browser, which comes back by a link. */
export class PhoneAuthPortal implements AuthPortal {
  private launchLink: string | null;

  constructor(private readonly events: PhoneEvents) {
    this.launchLink = events.take('link');
  }

  get isLaunchedBySignIn(): boolean {
    const link = this.launchLink ?? '';
    return URL.canParse(link) && new URL(link).pathname === authCallbackPath;
  }

  async initialLink(): Promise<string | null> {
    const link = this.launchLink;
    this.launchLink = null;
    return link;
  }

  listen(told: (link: string) => void): () => void {
    return this.events.listen('link', told);
  }

  /** The shell opens every address outside that is not the application's own. */
  async openInBrowser(address: string): Promise<boolean> {
    location.assign(address);
    return true;
  }
}
