import type { Clock } from '../platform/clock';
import { logger } from '../platform/log';
import type { Time } from '../records/time';
import type { Store } from './database/operations';

const log = logger('velunkora.shelf');

/** Keeps what the server has sent for a time without a connection. It can always be fetched again. */
export class JsonShelf {
  constructor(
    private readonly store: Store,
    private readonly clock: Clock,
    /** Empty for what belongs to everybody on this device. */
    private readonly userId = '',
  ) {}

  /** Null also for what is damaged. */
  async read(path: string): Promise<unknown> {
    const entry = await this.store.readContentCache(this.clock.now(), path, this.userId);
    try {
      return JSON.parse(entry?.body ?? 'null');
    } catch (error) {
      log.warning(`${path} is damaged`, error);
      return null;
    }
  }

  /** A device that is full costs the copy, not the document that has just arrived. */
  async write(path: string, value: unknown, expiresAt: Time | null = null): Promise<void> {
    const { userId } = this;
    const document = { path, userId, expiresAt, body: JSON.stringify(value) };
    try {
      const isKept = await this.store.writeContentCache(this.clock.now(), document);
      if (!isKept) log.warning(`${path} is too large to be kept`);
    } catch (error) {
      log.warning(`${path} was not kept`, error);
    }
  }
}
