import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import { storedReads, type StoredReads } from '../../../core/data/stored-read';
import { ignoreData, type ApiClient } from '../../../core/network/client';
import { Ok, type Result } from '../../../core/network/failure';
import {
  intOrZero,
  mapOrEmpty,
  readJsonIntOrZero,
  type JsonObject,
} from '../../../core/records/json/values';
import { readNotificationsPage, type NotificationsPage } from './inbox-notification';

export const notificationsPageSize = 20;
const path = '/api/notifications';

/** How many the server has marked now: another device may have been faster. */
const readMarkedCount = (data: unknown): number => readJsonIntOrZero(mapOrEmpty(data).count);

const documentOf = (page: number, unreadOnly: boolean) => ({
  path,
  query: { page, pageSize: notificationsPageSize, unread: unreadOnly },
  read: readNotificationsPage,
});

class NotificationsRepository {
  constructor(
    private readonly api: ApiClient,
    private readonly reads: StoredReads,
  ) {}

  /** The first page is kept for a time without a connection. */
  async fetchNotificationsPage(
    page: number,
    unreadOnly: boolean,
  ): Promise<Result<NotificationsPage>> {
    const of = documentOf(page, unreadOnly);
    if (page > 1) return this.api.getWithMeta(path, readNotificationsPage, of.query);
    const answer = await this.reads.read(of, true);
    if (answer.is === 'Err') return answer;
    const { value, failure } = answer.value;
    return Ok({ ...value, stale: failure });
  }

  async readCopy(unreadOnly: boolean): Promise<NotificationsPage | null> {
    const copy = await this.reads.readCopy(documentOf(1, unreadOnly));
    return copy && copy.value;
  }

  /** Asked again and again, and nobody waits for it. */
  countUnread(): Promise<Result<number>> {
    const query = { page: 1, pageSize: 1, unread: true };
    const read = (_data: unknown, { total }: JsonObject) => intOrZero(total);
    return this.api.getWithMeta(path, read, query, { background: true });
  }

  markNotificationsRead(ids: readonly string[]): Promise<Result<number>> {
    return this.api.postJson(`${path}/mark-read`, readMarkedCount, { ids });
  }

  markAllNotificationsRead(): Promise<Result<number>> {
    return this.api.postJson(`${path}/mark-all-read`, readMarkedCount, {});
  }

  /** Often the last thing that is done before the application is put aside. */
  deleteNotification(id: string): Promise<Result<null>> {
    const place = `${path}/${encodeURIComponent(id)}`;
    return this.api.sendMutation('DELETE', place, ignoreData, null, { outlivesPage: true });
  }
}

export const notificationsRepositoryProvider = provider(
  'notificationsRepositoryProvider',
  (ref) => new NotificationsRepository(ref.watch(apiClientProvider), ref.watch(storedReads)),
);
