import { logger } from '../../../core/platform/log';

const log = logger('velunkora.flashcards');

/** Undefined when the device keeps nothing; the application has told the learner already. */
export async function unlessStoreFails<T>(work: Promise<T>): Promise<T | undefined> {
  try {
    return await work;
  } catch (error) {
    log.warning('the store has failed', error);
    return undefined;
  }
}
