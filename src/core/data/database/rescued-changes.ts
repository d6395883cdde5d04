import { logger } from '../../platform/log';
import type { SqlRow } from './database';

const log = logger('velunkora.database');
const name = 'rescued-changes.json';

/**
 * Queued changes on their way from a damaged file to the new one. They have a file of their own, as the
 * application may end in between; where that cannot be written, they are at least remembered.
 */
export class RescuedChanges {
  private rows: readonly SqlRow[] = [];

  async all(): Promise<readonly SqlRow[]> {
    if (this.rows.length > 0) return this.rows;
    try {
      const root = await navigator.storage.getDirectory();
      const file = await (await root.getFileHandle(name)).getFile();
      return JSON.parse(await file.text()) as readonly SqlRow[];
    } catch (error) {
      const isNone = (error as Partial<Error>).name === 'NotFoundError';
      if (!isNone) log.severe('could not read the rescued changes', error);
      return [];
    }
  }

  async add(rows: readonly SqlRow[]): Promise<void> {
    this.rows = [...(await this.all()), ...rows];
    try {
      const root = await navigator.storage.getDirectory();
      const writer = await (await root.getFileHandle(name, { create: true })).createWritable();
      await writer.write(JSON.stringify(this.rows));
      await writer.close();
    } catch (error) {
      log.warning('could not write down the rescued changes', error);
    }
  }

  /** They are in the new file now. */
  async clear(): Promise<void> {
    this.rows = [];
    try {
      const root = await navigator.storage.getDirectory();
      await root.removeEntry(name);
    } catch (error) {
      log.warning('could not remove the rescued changes', error); // they will be sent twice, which does no harm
    }
  }
}
