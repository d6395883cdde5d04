import type { CameraPermission } from '../../models/dictionary';
import type { AuthPortal } from '../auth-portal';
import type { CameraAccess } from '../camera';
import { reviewWidget, type HomeWidgetBridge } from '../home-widget';
import type { IncomingTextLine } from '../incoming-text';
import type { LinkService } from '../links';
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

export const phoneLinks = (phone: Phone, events: PhoneEvents): LinkService => ({
  open: (address) => phone.openLink(address),
  onArrival: (told) => events.listen('place', told),
  onUnopened: (told) => events.listen('unopened', told),
});

/** A web view does not tell whether it may use the camera, or could be allowed to. */
export const phoneCameraAccess = (phone: Phone): CameraAccess => ({
  permission: async () => phone.cameraPermission() as CameraPermission,
  openSettings: async () => phone.openSettings(),
});

/** The sign-in page opens in the phone's browser, which comes back by a link. */
export class PhoneAuthPortal implements AuthPortal {
  private launchLink: string | null;

  constructor(
    private readonly phone: Phone,
    private readonly events: PhoneEvents,
  ) {
    this.launchLink = events.take('link');
  }

  get isLaunchedBySignIn(): boolean {
    return this.launchLink !== null;
  }

  async initialLink(): Promise<string | null> {
    const link = this.launchLink;
    this.launchLink = null;
    return link;
  }

  listen(told: (link: string) => void): () => void {
    return this.events.listen('link', told);
  }

  async openInBrowser(address: string): Promise<boolean> {
    return this.phone.openLink(address);
  }
}
