import { apiClientProvider } from '../account/api';
import { LocalizedText, readLocalizedText } from '../models/system';
import type { ApiClient } from '../network/client';
import { apiFailureCode } from '../network/consequences';
import { ApiFailure, type Result } from '../network/failure';
import { clockProvider, type Clock } from '../platform/clock';
import { onResume } from '../platform/lifecycle';
import { logger } from '../platform/log';
import { connectionProvider } from '../platform/online';
import { readJsonListOf } from '../records/json/readers';
import { requireData } from '../records/json/required';
import { dateOrNull, isTrue, jsonObjectOrNull, stringOrNull } from '../records/json/values';
import { flag, list, optional, text, time } from '../records/kinds';
import { record } from '../records/record';
import { timeText, type Duration, type Time } from '../records/time';
import { controller, RecordController } from '../state/notifier';
import { provider } from '../state/provider';
import { clientConfigProvider } from './client-config-store';

const log = logger('velunkora.network');

export class SystemMaintenance extends record('SystemMaintenance', {
  active: flag,
  message: optional(LocalizedText),
  estimatedEnd: optional(time),
}) {
  toString() {
    const end = this.estimatedEnd && timeText(this.estimatedEnd);
    return `SystemMaintenance(active: ${this.active}, estimatedEnd: ${end})`;
  }
}

class SystemBanner extends record('SystemBanner', {
  id: text,
  title: optional(LocalizedText),
  body: optional(LocalizedText),
  link: optional(text),
  expiresAt: optional(time),
  dispatchedAt: optional(time),
}) {
  toString() {
    return `SystemBanner(${this.id})`;
  }
}

export class SystemStatus extends record('SystemStatus', {
  maintenance: SystemMaintenance,
  banners: list(SystemBanner),
  serverTime: time,
  /** By the clock of this device. */
  requestedAt: time,
}) {}

class SystemStatusState extends record('SystemStatusState', {
  status: optional(SystemStatus),
  failure: optional(ApiFailure),
}) {}

export function readSystemStatus(data: unknown, requestedAt: Time): SystemStatus {
  const json = requireData(data);
  const maintenance = jsonObjectOrNull(json.maintenance);
  if (!maintenance) throw new Error('Missing "maintenance".');
  if (typeof json.serverTime !== 'string') throw new Error('Missing "serverTime".');
  const serverTime = dateOrNull(json.serverTime);
  if (serverTime === null) throw new Error(`"serverTime" is not a timestamp: ${json.serverTime}`);
  return new SystemStatus({
    maintenance: new SystemMaintenance({
      active: isTrue(maintenance.enabled),
      message: readLocalizedText(maintenance.message),
      estimatedEnd: dateOrNull(maintenance.estimatedEnd),
    }),
    banners: readJsonListOf(json.banners, readSystemBanner),
    serverTime,
    requestedAt,
  });
}

function readSystemBanner(value: unknown): SystemBanner | null {
  const json = jsonObjectOrNull(value);
  const id = stringOrNull(json?.id);
  if (!json || !id) return null;
  return new SystemBanner({
    id,
    title: readLocalizedText(json.title),
    body: readLocalizedText(json.body),
    link: stringOrNull(json.link),
    expiresAt: dateOrNull(json.expiresAt),
    dispatchedAt: dateOrNull(json.dispatchedAt),
  });
}

class SystemStatusApi {
  constructor(
    private readonly api: ApiClient,
    private readonly clock: Clock,
  ) {}

  fetch(): Promise<Result<SystemStatus>> {
    const requestedAt = this.clock.now();
    const read = (data: unknown) => readSystemStatus(data, requestedAt);
    return this.api.getFresh('/api/system/status', read, {}, { weight: 0 });
  }
}

export const systemStatusApiProvider = provider(
  'systemStatusApiProvider',
  (ref) => new SystemStatusApi(ref.watch(apiClientProvider), ref.watch(clockProvider)),
);

/** How often it is asked while it cannot be reached: pages wait to load again. */
const searching: Duration = 15_000;

/** Asks in regular intervals whether the server is open, and at once when the learner returns. */
class SystemStatusController extends RecordController<SystemStatusState> {
  build(): SystemStatusState {
    const { ref } = this;
    const interval = ref.watch(
      clientConfigProvider,
      (config) => config['client.maintenance.pollIntervalMs'],
    );
    const clock = ref.read(clockProvider);
    let cancel = () => {};
    const wait = (reachesServer: boolean) => {
      cancel();
      cancel = clock.after(reachesServer ? interval : Math.min(interval, searching), tick);
    };
    const tick = () => {
      if (!ref.alive) return;
      wait(ref.read(connectionProvider).reachesServer);
      // Nobody sees it meanwhile.
      if (document.visibilityState === 'visible') void this.poll();
    };
    ref.onDispose(() => cancel());
    ref.listen(connectionProvider, wait, ({ reachesServer }) => reachesServer);
    ref.onDispose(onResume(() => void this.poll()));
    queueMicrotask(tick);
    return new SystemStatusState();
  }

  async poll(): Promise<void> {
    const { ref } = this;
    const answer = await ref.read(systemStatusApiProvider).fetch();
    if (!ref.alive) return;
    if (answer.is === 'Ok') {
      this.change({ status: answer.value });
      return;
    }
    log.info(`System status poll failed: ${apiFailureCode(answer.failure)}`);
    this.change({ failure: answer.failure });
  }
}

export const systemStatusControllerProvider = provider(
  'systemStatusControllerProvider',
  controller(() => new SystemStatusController()),
);
