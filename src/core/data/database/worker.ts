import { onLogRecord, type LogRecord } from '../../platform/log';
import { perform } from './operations';
import { failureOf, type StorageFailure } from './storage-error';
import { openStoreFile } from './store-file';

/** What a page sends: an operation with its arguments, or that another window wants the store. */
export type Call =
  | { readonly id: number; readonly name: string; readonly values: readonly unknown[] }
  | 'leave';

export type Message =
  | { readonly is: 'answer'; readonly id: number; readonly value: unknown }
  | { readonly is: 'refusal'; readonly id: number; readonly failure: StorageFailure }
  /** The worker could not get at the file and is of no use. */
  | { readonly is: 'end'; readonly failure: StorageFailure }
  | { readonly is: 'log'; readonly record: LogRecord };

const send = (message: Message) => self.postMessage(message);
onLogRecord((record) => send({ is: 'log', record }));

const opening = openStoreFile();
opening.catch(async (error: unknown) => send({ is: 'end', failure: await failureOf(error) }));

/** Calls are answered one after another, also while a damaged file is being replaced. */
let last: Promise<unknown> = opening;
self.addEventListener('message', ({ data }: MessageEvent<Call>) => {
  last = last.then(() => (data === 'leave' ? leave() : answer(data)));
});

async function answer({ id, name, values }: Exclude<Call, 'leave'>): Promise<void> {
  try {
    const file = await opening;
    send({ is: 'answer', id, value: await file.use((db) => perform(db, name, values)) });
  } catch (error) {
    send({ is: 'refusal', id, failure: await failureOf(error) });
  }
}

async function leave(): Promise<void> {
  (await opening).close();
  self.close();
}
