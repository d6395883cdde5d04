import { apiClientProvider } from '../../../core/account/api';
import { provider } from '../../../core/account/provider';
import type { Outbox } from '../../../core/data/outbox/outbox';
import { storedReads, type StoredReads } from '../../../core/data/stored-read';
import { outboxProvider } from '../../../core/data/sync/providers';
import { readPayload } from '../../../core/data/sync/push-protocol';
import type { OutboxEntry } from '../../../core/data/tables/schema';
import type { Arrival } from '../../../core/network/arrival';
import { ignoreData, type ApiClient } from '../../../core/network/client';
import { Ok, type Result } from '../../../core/network/failure';
import { fieldsReader } from '../../../core/records/json/readers';
import { dateOrNull, mapOrEmpty, readJsonIntOrZero } from '../../../core/records/json/values';
import { isoText } from '../../../core/records/time';
import {
  isUnread,
  readNotificationsPage,
  type InboxNotification,
  type NotificationsPage,
} from './inbox-notification';

export const notificationsPageSize = 20;
const path = '/api/notifications';
const readPath = `${path}/mark-read`;
const allReadPath = `${path}/mark-all-read`;
const placeOf = (id: string) => `${path}/${encodeURIComponent(id)}`;
const kind = 'inbox';

/** What the learner has not read on any device. */
export interface Unread {
  readonly count: number;
  /** As many as a page of the inbox. */
  readonly newest: readonly InboxNotification[];
}

/** How many the server has marked now: another device may have been faster. */
export interface MarkedReply {
  readonly count: number;
}

const markedFields = fieldsReader<MarkedReply>({ count: readJsonIntOrZero });
const readMarkedCount = (data: unknown): number => markedFields(mapOrEmpty(data)).count;

const documentOf = (page: number, unreadOnly: boolean) => ({
  path,
  query: { page, pageSize: notificationsPageSize, unread: unreadOnly },
  read: readNotificationsPage,
});

function isMarked({ id, createdAt }: InboxNotification, row: OutboxEntry): boolean {
  const { ids, until } = readPayload(row) ?? {};
  if (row.path === allReadPath) return createdAt <= (dateOrNull(until) ?? row.createdAt);
  return Array.isArray(ids) && ids.includes(id);
}

class NotificationsRepository {
  constructor(
    private readonly api: ApiClient,
    private readonly reads: StoredReads,
    private readonly outbox: Outbox,
  ) {}

  /** The first page is kept for a time without a connection. */
  async fetchNotificationsPage(
    page: number,
    unreadOnly: boolean,
  ): Promise<Result<NotificationsPage>> {
    const of = documentOf(page, unreadOnly);
    const marked = this.marks(); // before the server is asked, which may hear of them meanwhile
    if (page > 1) {
      const answer = await this.api.getWithMeta(path, readNotificationsPage, of.query);
      return answer.is === 'Err' ? answer : Ok((await marked)(answer.value));
    }
    const answer = await this.reads.read(of, true);
    if (answer.is === 'Err') return answer;
    const { value, failure } = answer.value;
    return Ok({ ...(await marked)(value), stale: failure });
  }

  async readCopy(unreadOnly: boolean): Promise<NotificationsPage | null> {
    const copy = await this.reads.readCopy(documentOf(1, unreadOnly));
    return copy && (await this.marks())(copy.value);
  }

  /** Asked again and again, and nobody waits for it. */
  async fetchUnread(): Promise<Result<Unread>> {
    const query = { page: 1, pageSize: notificationsPageSize, unread: true };
    const marked = this.marks();
    const options = { background: true };
    const answer = await this.api.getWithMeta(path, readNotificationsPage, query, options);
    if (answer.is === 'Err') return answer;
    const { items, total } = answer.value;
    const newest = (await marked)(answer.value).items.filter(isUnread);
    return Ok({ count: total - items.length + newest.length, newest });
  }

  markNotificationsRead(ids: readonly string[], arrived: () => void): Promise<Result<Arrival>> {
    return this.outbox.deliver({ kind, path: readPath, body: { ids } }, arrived);
  }

  /**
   * Gives how many; without a connection that is not known yet. What comes meanwhile is not among them,
   * but all that was seen.
   */
  async markAllNotificationsRead(
    seen: readonly InboxNotification[],
    arrived: () => void,
  ): Promise<Result<number | 'waiting'>> {
    const now = this.api.serverNow() + 1000; // the server's clock is known to a second
    const until = isoText(Math.max(now, ...seen.map(({ createdAt }) => createdAt)));
    const change = { kind, path: allReadPath, body: { until } };
    const { soon, answer } = await this.outbox.send(change, readMarkedCount);
    void answer.then(arrived);
    return (await soon) ?? Ok('waiting');
  }

  /**
   * Often the last thing that is done before the application is put aside, and perhaps ended. Then it is
   * also sent at once: the second finds it gone.
   */
  deleteNotification(id: string, arrived: () => void): Promise<Result<Arrival>> {
    const place = placeOf(id);
    if (document.visibilityState === 'hidden') {
      void this.api.sendMutation('DELETE', place, ignoreData, null, { outlivesPage: true });
    }
    return this.outbox.deliver({ kind, path: place, method: 'DELETE' }, arrived);
  }

  /** How the learner has left them, also where the server has not heard of that yet. */
  private async marks(): Promise<(page: NotificationsPage) => NotificationsPage> {
    const rows = await this.outbox.waiting(kind);
    const isGone = ({ id }: InboxNotification) => rows.some((row) => row.path === placeOf(id));
    const asLeft = (one: InboxNotification) => {
      const row = isUnread(one) && rows.find((row) => isMarked(one, row));
      return row ? one.copy({ readAt: row.createdAt }) : one;
    };
    return (page) => ({
      ...page,
      items: page.items.filter((one) => !isGone(one)).map(asLeft),
    });
  }
}

export const notificationsRepositoryProvider = provider(
  'notificationsRepositoryProvider',
  (ref) =>
    new NotificationsRepository(
      ref.watch(apiClientProvider),
      ref.watch(storedReads),
      ref.watch(outboxProvider),
    ),
);
