/*
 * Describes the running application for the events and reports that are sent. The run's id is made
 * once per context, while the installation's id is kept in the preferences and outlives the run.
 * Device facts are asked for at construction and arrive later; the envelope is put together anew
 * at each read, so it picks them up as soon as they are there.
 */
import type { ClientIdentity } from '../../account/api';
import { appLog } from '../../platform/log';
import type { Prefs } from '../../platform/prefs';
import { newUuid } from '../../records/uuid';
import type { AppFlavor } from '../../system/environment';

/** What goes with every event and report: which build, on what, in which run. Not who. */
export interface TelemetryEnvelope {
  /** The same for all runs of one installation. */
  readonly anonymousId: string;
  readonly sessionId: string;
  readonly platform: string;
  readonly appVersion: string;
  readonly buildNumber: number;
  readonly flavor: string;
  readonly osVersion: string | null;
  readonly deviceModel: string | null;
  readonly locale: string | null;
  readonly route: string | null;
  readonly connectivity: string | null;
}

/** Only Chromium tells, and only when asked. */
interface AgentData {
  getHighEntropyValues(
    names: readonly string[],
  ): Promise<{ readonly platformVersion?: string; readonly model?: string }>;
}

export class TelemetryContext {
  private readonly sessionId = newUuid();
  private device = { osVersion: null as string | null, deviceModel: null as string | null };

  constructor(
    private readonly identity: ClientIdentity,
    private readonly flavor: AppFlavor,
    private readonly prefs: Prefs,
    private readonly connectivity: () => string,
  ) {
    // The constructor cannot wait, so envelopes made before the answer carry null for both device
    // facts. A failed request is logged and leaves them null.
    this.readDevice().catch((error: unknown) =>
      appLog.warning('telemetry device info unavailable', error),
    );
  }

  get envelope(): TelemetryEnvelope {
    return {
      anonymousId: readAnonymousId(this.prefs),
      sessionId: this.sessionId,
      platform: 'android',
      appVersion: this.identity.version,
      buildNumber: this.identity.buildNumber,
      flavor: this.flavor,
      ...this.device,
      locale: null,
      route: null,
      connectivity: this.connectivity(),
    };
  }

  private async readDevice(): Promise<void> {
    const { userAgentData } = navigator as { readonly userAgentData?: AgentData };
    // Where the browser has no userAgentData, the optional call gives undefined and both facts
    // stay null. Below, || rather than ?? turns an empty answer into null as well.
    const facts = await userAgentData?.getHighEntropyValues(['platformVersion', 'model']);
    this.device = {
      osVersion: facts?.platformVersion || null,
      deviceModel: facts?.model || null,
    };
  }
}

const key = 'velunkora_anonymous_id';

/**
 * A missing or too short id is replaced and written back at once, so that the next read finds the
 * same one. After trimming, 31 characters are too few and 32 are enough.
 */
function readAnonymousId(prefs: Prefs): string {
  const stored = prefs.read(key)?.trim() ?? '';
  if (stored.length >= 32) return stored;
  const made = newUuid();
  prefs.write(key, made);
  return made;
}
