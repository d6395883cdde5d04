/*
 * Wires telemetry together: one context and one queue are shared by the crash reporter and the
 * event emitter. Watching the emitter's provider also builds the crash reporter, which installs
 * itself as the crash handler. Events and crash reports then wait in the same queue, which sends
 * them when the page is left or paused.
 */
import { apiClientProvider, clientIdentityProvider } from '../../account/api';
import { clockProvider } from '../../platform/clock';
import { connectionLabelOf, currentConnection } from '../../platform/connectivity';
import { onLeave, onPause } from '../../platform/lifecycle';
import { prefsProvider } from '../../platform/prefs';
import { takeTurnProvider } from '../../platform/turns';
import { provider } from '../../state/provider';
import { appEnvProvider } from '../../system/environment';
import { appDatabaseProvider } from '../database/provider';
import { setCrashHandler } from './crash-handler';
import { CrashReporter } from './crash-reporter';
import { CrashSpool } from './crash-spool';
import { TelemetryContext } from './telemetry-context';
import { TelemetryEmitter } from './telemetry-emitter';
import { TelemetryQueue } from './telemetry-queue';
import { uploadTelemetryBatch } from './upload';

export const telemetryContextProvider = provider('telemetryContextProvider', (ref) => {
  // A function, not a value, so that an envelope tells the connection of the moment it is made.
  const connectivity = () => connectionLabelOf(currentConnection());
  const { flavor } = ref.watch(appEnvProvider);
  const identity = ref.watch(clientIdentityProvider);
  return new TelemetryContext(identity, flavor, ref.watch(prefsProvider), connectivity);
});

/** Sends what it has when the application is put aside, so that nobody has to wait for it. */
const telemetryQueueProvider = provider('telemetryQueueProvider', (ref) => {
  const api = ref.watch(apiClientProvider);
  const queue = new TelemetryQueue(
    ref.watch(appDatabaseProvider),
    (rows) => uploadTelemetryBatch(api, rows),
    ref.watch(takeTurnProvider),
  );
  // A page that is left gets the quick way, which sends the items held in memory without asking
  // the store first. A pause leaves time to drain the store itself.
  ref.onDispose(onLeave(() => void queue.sendAtHand()));
  ref.onDispose(onPause(() => void queue.drainTelemetry()));
  return queue;
});

const crashReporterProvider = provider('crashReporterProvider', (ref) => {
  const context = ref.watch(telemetryContextProvider);
  const reporter = new CrashReporter(
    new CrashSpool(ref.watch(prefsProvider)),
    ref.watch(telemetryQueueProvider),
    () => context.envelope,
    ref.watch(clockProvider),
  );
  ref.onDispose(setCrashHandler(reporter.reportError));
  // Offers the queue what an earlier run left in the spool. It needs no catch here, because the
  // flush logs its own failures.
  void reporter.flushCrashSpool();
  return reporter;
});

/** Read once at the start: from then on errors are reported, too. */
export const telemetryEmitterProvider = provider('telemetryEmitterProvider', (ref) => {
  // Watched for its effect alone: without this line nothing here would build the reporter, and no
  // crash handler would be set.
  ref.watch(crashReporterProvider);
  const context = ref.watch(telemetryContextProvider);
  return new TelemetryEmitter(
    ref.watch(telemetryQueueProvider),
    () => context.envelope,
    ref.watch(clockProvider),
    ref.watch(appEnvProvider).flavor === 'dev',
  );
});
