import { provider } from '../state/provider';

/** Whether the device is set to dark colours; null where the browser knows by itself. */
export const isDeviceDark = provider<boolean | null>('isDeviceDark', () => null);
