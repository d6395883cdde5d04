/*
 * Defines a message of the inbox and reads pages of them from the server's untyped JSON. Each
 * entry goes through the field readers, while the page's total comes from the extras beside the
 * data. The repository builds its unread count on these pages.
 */
import type { Page } from '../../../core/data/paged-list';
import { NotificationKind } from '../../../core/models/notification-kind';
import { withoutTurning } from '../../../core/models/person-name';
import { LocalizedText, readLocalizedText } from '../../../core/models/system';
import { readInAppLink } from '../../../core/platform/in-app-link';
import { droppingReader, needed, readJsonListOf } from '../../../core/records/json/readers';
import {
  dateOrNull,
  intOrNull,
  stringOrNull,
  type JsonObject,
} from '../../../core/records/json/values';
import { optional, text, time } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';

/** Something that the learner has been told. */
export class InboxNotification extends record('InboxNotification', {
  id: text,
  kind: NotificationKind,
  title: LocalizedText,
  body: optional(LocalizedText),
  /** The page of the application that it opens. */
  link: optional(text),
  readAt: optional(time),
  createdAt: time,
}) {}

export const isUnread = ({ readAt }: InboxNotification): boolean => readAt === null;

/**
 * Null stays null: the body may lack a text, but the title is wrapped in needed.
 */
function readNews(value: unknown): LocalizedText | null {
  const news = readLocalizedText(value);
  return news && new LocalizedText({ en: withoutTurning(news.en), id: withoutTurning(news.id) });
}

const readInboxNotification = droppingReader(InboxNotification, {
  id: needed(stringOrNull),
  kind: NotificationKind.fromWire,
  title: needed(readNews),
  body: readNews,
  link: readInAppLink,
  readAt: dateOrNull,
  createdAt: needed(dateOrNull),
});

export interface NotificationsPage extends Page<InboxNotification> {
  readonly total: number;
}

export function readNotificationsPage(data: unknown, extras: JsonObject): NotificationsPage {
  const items = readJsonListOf(data, readInboxNotification);
  // Counted before reading, so it can differ from the items: if 20 entries come and 19 are
  // readable, sent is 20 and items has 19.
  const sent = Array.isArray(data) ? data.length : 0;
  // Without a usable total, the items read stand in for it. A total of 0 is kept, since only null
  // or undefined falls through.
  return { items, sent, total: intOrNull(extras.total) ?? items.length };
}
