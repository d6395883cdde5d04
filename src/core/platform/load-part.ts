import { appLog } from './log';

/** Code that no start should wait for. Null when it does not arrive: no connection, mostly. */
export async function loadPart<T>(load: () => Promise<T>): Promise<T | null> {
  try {
    return await load();
  } catch (error) {
    appLog.warning('A part of the application could not be loaded', error);
    return null;
  }
}
