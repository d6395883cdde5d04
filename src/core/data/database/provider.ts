import { logger } from '../../platform/log';
import { controller, Notifier } from '../../state/notifier';
import { provider } from '../../state/provider';
import type { Store } from './operations';
import type { StorageProblem } from './storage-error';
import { StoreClient } from './store-client';

const log = logger('velunkora.database');

class StorageWatch extends Notifier<StorageProblem | null> {
  build = () => null;

  /** The short texts beside the database have a limit of their own. */
  tellOfText = (isKept: boolean): void => {
    this.state = isKept ? null : 'full';
  };
}

/** Why the last operation of the store has failed; null while all is well. */
export const storageProblem = provider(
  'storageProblem',
  controller(() => new StorageWatch()),
);

const storeClient = provider('storeClient', (ref) => {
  const watch = ref.control(storageProblem);
  const client = new StoreClient(startWorker, (problem) => {
    watch.state = problem;
  });
  ref.onDispose(() => client.close());
  return client;
});

/** The learner's data on this device. Nothing is loaded or opened before the first call. */
export const appDatabaseProvider = provider<Store>(
  'appDatabaseProvider',
  (ref) => ref.watch(storeClient).store,
);

/** Has its code come before that, for who will need it soon: on a slow line it takes half a minute. */
export const storeCode = provider('storeCode', (ref) => ref.watch(storeClient).fetchCode);

const startWorker = () => new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' });

/**
 * Asks the browser to keep the store: one that needs space may clear what the server does not have yet. Some ask
 * the learner in turn, who has to know what for, so this waits until something was done here.
 */
export const lastingStore = provider('lastingStore', async () => {
  const isKept = await globalThis.navigator?.storage?.persist?.().catch(() => false);
  log.info(`the store lasts: ${isKept}`);
});
