import { adoptionQueueProvider } from '../core/account/adoption';
import { apiSettingsProvider, clientIdentityProvider } from '../core/account/api';
import { systemLocalesProvider } from '../core/account/locale';
import { signUpTrackerProvider } from '../core/account/provider-sign-in';
import { currentOwner } from '../core/account/session';
import { adoptionQueue } from '../core/data/sync/providers';
import { installCrashHandlers } from '../core/data/telemetry/crash-handler';
import { telemetryEmitterProvider } from '../core/data/telemetry/providers';
import { signUpEvents } from '../core/data/telemetry/sign-up-events';
import { to } from '../core/places';
import {
  authCallbackPath,
  authPortalProvider,
  BrowserAuthPortal,
} from '../core/platform/auth-portal';
import { browserPushService, tapPath } from '../core/platform/browser-push';
import { deviceClock } from '../core/platform/clock';
import { deviceClass, deviceClassOf, probeDeviceCapabilities } from '../core/platform/device-class';
import {
  browserTextLine,
  incomingTextService,
  PlatformIncomingTextService,
  sharePath,
} from '../core/platform/incoming-text';
import { LastingStorage } from '../core/platform/lasting-storage';
import { appLog, providerFailureLogger } from '../core/platform/log';
import { ownerProvider, prefsProvider } from '../core/platform/prefs';
import { decodePushPayload, pushService } from '../core/platform/push';
import { Container } from '../core/state/container';
import { override, type Override } from '../core/state/provider';
import { appEnvProvider, flavors, type AppEnv } from '../core/system/environment';
import { parseSemanticVersion } from './gate/semantic-version';
import { configureLogging } from './logging';
import { launchLocationProvider } from './shell/router';
import { tellStorageProblems, textsIn } from './storage-notices';

/**
 * Makes what has to exist before the first page, in this order, and hands it to the container. What
 * the application can do without is logged when it fails; the rest ends the start.
 */
export async function start(env: AppEnv): Promise<Container> {
  const { displayName, verboseLogging } = flavors[env.flavor];
  configureLogging(verboseLogging);
  installCrashHandlers();
  appLog.info(`Starting ${displayName} against ${env.apiBaseUrl}`);
  if (!('popover' in HTMLElement.prototype)) {
    (await import('../core/design/overlay/popovers')).standInForPopovers();
  }
  const storage = new LastingStorage(openStorage());
  void beginAgainWithLostTexts(storage);
  const capabilities = probeDeviceCapabilities();
  const speed = deviceClassOf(capabilities);
  if (speed === 'low') appLog.info(`Low-end device profile in force: ${capabilities}`);
  const ownServices = globalThis.phone
    ? (await import('./phone-overrides')).phoneOverrides(globalThis.phone)
    : browserOverrides();
  const container = new Container(
    [
      override(appEnvProvider, () => env),
      override(apiSettingsProvider, () => ({ baseUrl: env.apiBaseUrl, isVerbose: verboseLogging })),
      override(systemLocalesProvider, () => navigator.languages),
      override(prefsProvider, textsIn(storage)),
      override(ownerProvider, currentOwner),
      override(clientIdentityProvider, () => identity),
      override(deviceClass, () => speed),
      override(adoptionQueueProvider, adoptionQueue),
      override(signUpTrackerProvider, signUpEvents),
      ...ownServices,
    ],
    [providerFailureLogger],
  );
  container.read(telemetryEmitterProvider);
  tellStorageProblems(container);
  return container;
}

/** The browser keeps nothing for this page, so nothing that a learner does could be kept either. */
export class StorageRefused extends Error {
  override readonly name = 'StorageRefused';
}

function openStorage(): Storage {
  try {
    return localStorage;
  } catch (cause) {
    throw new StorageRefused('The browser refuses to store anything.', { cause });
  }
}

/** Only after the browser was killed, and then it is quicker than the first picture. */
async function beginAgainWithLostTexts(storage: LastingStorage): Promise<void> {
  try {
    if (await storage.recover()) location.reload();
  } catch (error) {
    appLog.info(`What the browser may have lost is unknown: ${String(error)}`);
  }
}

const identity = {
  platform: 'android',
  buildNumber: buildNumberOf(import.meta.env.VERSION),
  version: import.meta.env.VERSION,
  packageName: 'com.velunkora.app',
};

/** 1.4.2 is build 10402; 0 where the version is none. */
function buildNumberOf(version: string): number {
  const { major = 0, minor = 0, patch = 0 } = parseSemanticVersion(version) ?? {};
  return major * 10_000 + minor * 100 + patch;
}

/** Notifications, where the application opens, and the sign-in or the text that may have sent it there. */
function browserOverrides(): readonly Override[] {
  const push = browserPushService(deviceClock);
  if (!push) appLog.info('Push is unavailable in this build');
  const portal = new BrowserAuthPortal(location.href);
  const incomingText = new PlatformIncomingTextService(browserTextLine(new URL(location.href)));
  // Neither the code of a sign-in nor a shared text stays in the address.
  const launchLocation =
    {
      [authCallbackPath]: to('/auth/callback'),
      [sharePath]: to('/'),
      [tapPath]: decodePushPayload(location.search).link ?? to('/notifications'),
    }[location.pathname] ?? location.pathname + location.search;
  return [
    ...(push ? [override(pushService, () => push)] : []),
    override(authPortalProvider, () => portal),
    override(incomingTextService, () => incomingText),
    override(launchLocationProvider, () => launchLocation),
  ];
}
