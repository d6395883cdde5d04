import { clientIdentityProvider } from '../../core/account/api';
import { enumeration } from '../../core/records/enumeration';
import { flag, int, optional, text, type OneOf } from '../../core/records/kinds';
import { record } from '../../core/records/record';
import { provider } from '../../core/state/provider';
import type { ClientConfig } from '../../core/system/client-config';
import { clientConfigControllerProvider } from '../../core/system/client-config-store';
import {
  systemStatusControllerProvider,
  type SystemMaintenance,
} from '../../core/system/system-status';
import { isVersionBelow, parseSemanticVersion, SemanticVersion } from './semantic-version';

const UpdateGateReason = enumeration('UpdateGateReason', [
  'supported',
  'belowMinimum',
  'clientDisabled',
  'noMinimumConfigured',
  'minimumUnreadable',
  'currentVersionUnreadable',
  'configUnavailable',
]);
type UpdateGateReason = OneOf<typeof UpdateGateReason>;

/** Whether this build may be used, and why not. */
export class UpdateRequirement extends record('UpdateRequirement', {
  blocks: flag,
  reason: UpdateGateReason,
  updateUrl: text,
  minimumBuild: optional(int),
  minimumVersion: optional(SemanticVersion),
}) {
  toString() {
    return `UpdateRequirement(${this.reason}, blocks: ${this.blocks})`;
  }
}

export type AppGateState =
  | { readonly is: 'GateOpen' }
  | { readonly is: 'GateUpdateRequired'; readonly requirement: UpdateRequirement }
  | { readonly is: 'GateMaintenance'; readonly maintenance: SystemMaintenance };

export const appGateProvider = provider<AppGateState>('appGateProvider', (ref) => {
  const { config, source } = ref.watch(clientConfigControllerProvider);
  const maintenance = ref.watch(
    systemStatusControllerProvider,
    ({ status }) => status?.maintenance ?? null,
  );
  const { buildNumber, version } = ref.watch(clientIdentityProvider);
  // Only the server may close the application, never what is built in.
  const served = source === 'network' ? config : null;
  const requirement = decideAppGate(served, buildNumber, version);
  if (requirement.blocks) return { is: 'GateUpdateRequired', requirement };
  return maintenance?.active ? { is: 'GateMaintenance', maintenance } : { is: 'GateOpen' };
});

/** A minimum that cannot be compared keeps the application open. */
export function decideAppGate(
  config: ClientConfig | null,
  buildNumber: number,
  version: string,
): UpdateRequirement {
  const updateUrl = config?.['mobile.updateUrl'] ?? '';
  const outcome = (reason: UpdateGateReason, minimum: Minimum = {}) => {
    const blocks = reason === 'belowMinimum' || reason === 'clientDisabled';
    return new UpdateRequirement({ blocks, reason, updateUrl, ...minimum });
  };
  if (!config) return outcome('configUnavailable');
  if (!config['mobile.enabled']) return outcome('clientDisabled');

  const { minSupportedBuild: minimumBuild } = config;
  if (minimumBuild !== null) {
    if (minimumBuild <= 0) return outcome('noMinimumConfigured');
    if (buildNumber <= 0) return outcome('currentVersionUnreadable', { minimumBuild });
    return outcome(buildNumber < minimumBuild ? 'belowMinimum' : 'supported', { minimumBuild });
  }

  const written = config['mobile.minSupportedVersion']?.trim();
  if (!written) return outcome('noMinimumConfigured');
  const minimumVersion = parseSemanticVersion(written);
  if (!minimumVersion) return outcome('minimumUnreadable');
  if (`${minimumVersion}` === '0.0.0') return outcome('noMinimumConfigured');
  const current = parseSemanticVersion(version);
  if (!current) return outcome('currentVersionUnreadable', { minimumVersion });
  const isBelow = isVersionBelow(current, minimumVersion);
  return outcome(isBelow ? 'belowMinimum' : 'supported', { minimumVersion });
}

interface Minimum {
  readonly minimumBuild?: number;
  readonly minimumVersion?: SemanticVersion;
}
