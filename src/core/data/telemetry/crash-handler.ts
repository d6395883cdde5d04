import { appLog } from '../../platform/log';

/** What is done with an error that nobody expected. `boundary` says where it was caught. */
type CrashHandler = (error: unknown, boundary: string | null, isFatal: boolean) => void;

const logUncaughtError: CrashHandler = (error, boundary) =>
  appLog.severe(boundary ?? 'Uncaught error', error);

let handler = logUncaughtError;

export const reportCrash: CrashHandler = (error, boundary, isFatal) =>
  handler(error, boundary, isFatal);

/** Returns the way back to what only logs. */
export function setCrashHandler(next: CrashHandler): () => void {
  handler = next;
  return () => {
    if (handler === next) handler = logUncaughtError;
  };
}

/** From here on no error of the page goes unnoticed. */
export function installCrashHandlers(): void {
  addEventListener('error', ({ error, message }) => reportCrash(error ?? message, 'window', true));
  addEventListener('unhandledrejection', ({ reason }) => reportCrash(reason, 'promise', true));
}
