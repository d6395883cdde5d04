import type { Observer } from '../state/graph';

/** Severity by number, so that levels compare. */
export const Level = { all: 0, fine: 500, info: 800, warning: 900, severe: 1000 } as const;

export interface LogRecord {
  readonly level: number;
  readonly message: string;
  readonly logger: string;
  readonly time: number;
  readonly error?: unknown;
}

interface Logger {
  fine(message: string, error?: unknown): void;
  info(message: string, error?: unknown): void;
  warning(message: string, error?: unknown): void;
  severe(message: string, error?: unknown): void;
}

type Listener = (record: LogRecord) => void;

const listeners = new Set<Listener>();
let least: number = Level.info;

/** Records below the level are dropped for every logger. */
export function setLogLevel(level: number): void {
  least = level;
}

/** Hears every record that passes the level; returns the way to stop. */
export function onLogRecord(told: Listener): () => void {
  listeners.add(told);
  return () => void listeners.delete(told);
}

/** Passes on what was logged, here or in a worker, which does not know the level. */
export function relayLogRecord(record: LogRecord): void {
  if (record.level < least) return;
  for (const told of Array.from(listeners)) told(record);
}

/** A named logger, such as `velunkora.sync`. */
export function logger(name: string): Logger {
  const at = (level: number) => (message: string, error?: unknown) =>
    relayLogRecord({ level, message, logger: name, time: Date.now(), error });
  return {
    fine: at(Level.fine),
    info: at(Level.info),
    warning: at(Level.warning),
    severe: at(Level.severe),
  };
}

export const appLog = logger('velunkora.app');

export const providerFailureLogger: Observer = {
  failed: ({ definition }, error) => appLog.severe(`Provider ${definition.name} failed`, error),
};
