import { Level, onLogRecord, setLogLevel, type LogRecord } from '../core/platform/log';

export function configureLogging(isVerbose: boolean): void {
  setLogLevel(isVerbose ? Level.all : Level.severe);
  onLogRecord(logRecordForwarder);
}

function logRecordForwarder({ level, logger, message, error }: LogRecord): void {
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
