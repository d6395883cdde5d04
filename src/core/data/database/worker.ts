import { onLogRecord, type LogRecord } from '../../platform/log';
import { perform } from './operations';
import { loadSqlite } from './sqlite';
import { failureOf, type StorageFailure } from './storage-error';
import { openStoreFile, type StoreFile } from './store-file';
import { StoreLock } from './store-lock';

/** What a page sends: an operation with its arguments, or that it falls asleep or ends. */
export type Call =
  | { readonly id: number; readonly name: string; readonly values: readonly unknown[] }
  | 'sleep'
  | 'end';

export type Message =
  | { readonly is: 'answer'; readonly id: number; readonly value: unknown }
  | { readonly is: 'refusal'; readonly id: number; readonly failure: StorageFailure }
  /** The worker could not get at the file and is of no use. */
  | { readonly is: 'end'; readonly failure: StorageFailure }
  | { readonly is: 'log'; readonly record: LogRecord };

/**
 * To hand the file over takes as long as many calls. So a window that is at work keeps it through a
 * short rest (ms) when another one asks, until its turn is over.
 */
const turn = 100;
const rest = 20;

const send = (message: Message) => self.postMessage(message);
onLogRecord((record) => send({ is: 'log', record }));

loadSqlite().catch(giveUp); // while the worker waits for the file, or for a first call

const lock = new StoreLock(() => shareSoon());
let file: StoreFile | null = null;
let turnEnd = 0;
let resting: ReturnType<typeof setTimeout> | undefined;

/** Everything happens one after another, also while a damaged file is being replaced. */
let last: Promise<unknown> = Promise.resolve();
const inOrder = (work: () => void | Promise<void>) => {
  last = last.then(work).catch(giveUp);
};

self.addEventListener('message', ({ data }: MessageEvent<Call>) => {
  clearTimeout(resting);
  if (typeof data === 'object') return inOrder(() => answer(data));
  inOrder(letGo);
  if (data === 'end') inOrder(() => self.close());
});

async function answer({ id, name, values }: Exclude<Call, string>): Promise<void> {
  const own = await ownFile();
  try {
    send({ is: 'answer', id, value: await own.use((db) => perform(db, name, values)) });
  } catch (error) {
    send({ is: 'refusal', id, failure: await failureOf(error) });
  }
  shareSoon();
}

async function ownFile(): Promise<StoreFile> {
  if (file && lock.isHeld) return file;
  await lock.take();
  turnEnd = performance.now() + turn;
  if (file) await file.takeBack();
  return (file ??= await openStoreFile());
}

function shareSoon(): void {
  if (!lock.isWantedElsewhere) return;
  clearTimeout(resting);
  if (performance.now() >= turnEnd) inOrder(letGo);
  else resting = setTimeout(() => inOrder(letGo), rest);
}

function letGo(): void {
  if (!lock.isHeld) return;
  file?.letGo();
  lock.giveBack();
}

async function giveUp(error: unknown): Promise<never> {
  send({ is: 'end', failure: await failureOf(error) });
  return new Promise<never>(() => {});
}
