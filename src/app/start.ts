import { apiSettingsProvider, clientIdentityProvider } from '../core/account/api';
import { systemLocalesProvider } from '../core/account/locale';
import { sessionProvider } from '../core/account/session';
import { appLog, Level, onLogRecord, setLogLevel, type LogRecord } from '../core/platform/log';
import { MemoryStorage, Prefs, prefsProvider } from '../core/platform/prefs';
import { Container } from '../core/state/container';
import type { Observer } from '../core/state/graph';
import { override, type Override } from '../core/state/provider';
import { appEnvProvider, flavors, type AppEnv } from './environment';
import { launchLocationProvider } from './shell/router';

/** Makes everything that must exist before the first page, in this order, and the container for it. */
export async function start(env: AppEnv): Promise<Container> {
  const { displayName, verboseLogging } = flavors[env.flavor];
  configureLogging(verboseLogging);
  appLog.info(`Starting ${displayName} against ${env.apiBaseUrl}`);
  const container = new Container(overridesFor(env), [providerFailureLogger]);
  // The first page is drawn for who is signed in, not for a guest who turns out to be somebody.
  await container.control(sessionProvider).restored;
  return container;
}

function overridesFor(env: AppEnv): readonly Override[] {
  const isVerbose = flavors[env.flavor].verboseLogging;
  const prefs = new Prefs(openStorage());
  const identity = {
    platform: 'android',
    buildNumber: buildNumberOf(import.meta.env.VERSION),
    version: import.meta.env.VERSION,
    packageName: 'com.velunkora.app',
  };
  const launchLocation = location.pathname + location.search;
  return [
    override(appEnvProvider, () => env),
    override(apiSettingsProvider, () => ({ baseUrl: env.apiBaseUrl, isVerbose })),
    override(systemLocalesProvider, () => navigator.languages),
    override(prefsProvider, () => prefs),
    override(clientIdentityProvider, () => identity),
    override(launchLocationProvider, () => launchLocation),
  ];
}

/** A browser may refuse its storage. Then the choices last as long as the page. */
function openStorage(): Pick<Storage, 'getItem' | 'setItem' | 'removeItem'> {
  try {
    localStorage.getItem('velunkora_theme');
    return localStorage;
  } catch (error) {
    appLog.warning('Preferences cannot be stored in this browser.', error);
    return new MemoryStorage();
  }
}

/** 1.4.2 is build 10402: always above 0, so that the server can ask for a newer one. */
function buildNumberOf(version: string): number {
  const [major = 0, minor = 0, patch = 0] = version.split('.').map(Number);
  return major * 10_000 + minor * 100 + patch;
}

function configureLogging(isVerbose: boolean): void {
  setLogLevel(isVerbose ? Level.all : Level.severe);
  onLogRecord(printLogRecord);
}

function printLogRecord({ level, logger, message, error }: LogRecord): void {
  const print =
    level >= Level.severe
      ? console.error
      : level >= Level.warning
        ? console.warn
        : level >= Level.info
          ? console.info
          : console.debug;
  print(`[${logger}] ${message}`, ...(error === undefined ? [] : [error]));
}

const providerFailureLogger: Observer = {
  failed: ({ definition }, error) => appLog.severe(`Provider ${definition.name} failed`, error),
};
