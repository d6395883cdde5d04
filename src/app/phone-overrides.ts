import { apiClientProvider } from '../core/account/api';
import { to } from '../core/places';
import { authPortalProvider } from '../core/platform/auth-portal';
import { cameraAccessProvider } from '../core/platform/camera';
import { clockProvider } from '../core/platform/clock';
import { isDeviceDark } from '../core/platform/dark-device';
import { PlatformHomeWidgetService } from '../core/platform/home-widget';
import { homeWidgetService } from '../core/platform/home-widget-service';
import { incomingTextService, PlatformIncomingTextService } from '../core/platform/incoming-text';
import { linkService } from '../core/platform/links';
import { PhoneEvents, type Phone } from '../core/platform/phone/phone';
import { PhonePushService } from '../core/platform/phone/phone-push';
import {
  PhoneAuthPortal,
  phoneCameraAccess,
  phoneLinks,
  phoneSecureStore,
  phoneTextLine,
  phoneWidgets,
} from '../core/platform/phone/phone-services';
import { PhoneSynthesizer } from '../core/platform/phone/phone-synthesizer';
import { decodePushPayload, pushService } from '../core/platform/push';
import { saveFileProvider } from '../core/platform/save-file';
import { secureStoreProvider } from '../core/platform/secure-store';
import { speechSynthesizerProvider } from '../core/platform/speech-synthesizer';
import { override, type Override } from '../core/state/provider';
import { launchLocationProvider } from './shell/router';

/** The services of the application for phones, in place of the browser's. */
export function phoneOverrides(phone: Phone): readonly Override[] {
  const events = new PhoneEvents(phone);
  const portal = new PhoneAuthPortal(phone, events);
  const push = new PhonePushService(phone, events);
  const incomingText = new PlatformIncomingTextService(phoneTextLine(events));
  const launchLocation = portal.isLaunchedBySignIn
    ? to('/auth/callback')
    : launchLocationOf(events);
  return [
    override(authPortalProvider, () => portal),
    override(linkService, () => phoneLinks(phone, events)),
    override(cameraAccessProvider, () => phoneCameraAccess(phone)),
    override(isDeviceDark, (ref) => {
      ref.onDispose(events.listen('settings', () => ref.set(phone.isDark())));
      return phone.isDark();
    }),
    override(pushService, () => push),
    override(incomingTextService, () => incomingText),
    override(launchLocationProvider, () => launchLocation),
    override(secureStoreProvider, () => phoneSecureStore(phone)),
    override(saveFileProvider, () => (name, content, type) => phone.saveFile(name, type, content)),
    override(
      speechSynthesizerProvider,
      (ref) => new PhoneSynthesizer(phone, events, ref.read(clockProvider)),
    ),
    override(homeWidgetService, (ref) => {
      const serverNow = () => ref.read(apiClientProvider).serverNow();
      return new PlatformHomeWidgetService(phoneWidgets(phone), serverNow);
    }),
  ];
}

function launchLocationOf(events: PhoneEvents): string {
  const tapped = events.take('tapped');
  if (tapped !== null) return decodePushPayload(tapped).link ?? to('/notifications');
  return events.take('place') ?? location.pathname + location.search;
}
