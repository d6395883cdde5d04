import { flag, int } from '../records/kinds';
import { record } from '../records/record';
import { provider } from '../state/provider';
import { appLog } from './log';

export type DeviceClass = 'low' | 'standard' | 'high';

/** What the device is made of. A 0 stands for what it does not tell. */
export class DeviceCapabilities extends record('DeviceCapabilities', {
  /** In megabytes. */
  ram: int,
  cores: int,
  sdk: int,
  lowRam: flag,
}) {
  toString() {
    const { ram, cores, sdk, lowRam } = this;
    return `DeviceCapabilities(ram: ${ram}MB, cores: ${cores}, sdk: ${sdk}, lowRam: ${lowRam})`;
  }
}

export function probeDeviceCapabilities(): DeviceCapabilities {
  const unknown = { ram: 0, cores: 0, sdk: 0, lowRam: false };
  try {
    const { deviceMemory = 0, hardwareConcurrency } = navigator as Navigator & {
      readonly deviceMemory?: number; // in gigabytes, and only on a secure page
    };
    const ram = Math.round(deviceMemory * 1024);
    return new DeviceCapabilities({ ...unknown, ram, cores: hardwareConcurrency });
  } catch (error) {
    appLog.warning('device capabilities unavailable', error);
    return new DeviceCapabilities(unknown);
  }
}

export function deviceClassOf({ ram, cores, lowRam }: DeviceCapabilities): DeviceClass {
  if (lowRam) return 'low';
  if (ram <= 0) return 'standard';
  if (ram <= 3072 || (cores >= 1 && cores <= 4)) return 'low';
  return ram >= 6144 ? 'high' : 'standard';
}

/** What `performanceProfile` follows from. */
export const deviceClass = provider<DeviceClass>('deviceClass', () => 'standard');
