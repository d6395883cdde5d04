import { randomUUID } from 'node:crypto';

import type { UiLocale } from '../src/core/models/account';
import { NotificationKind, notificationSettingKey } from '../src/core/models/social';
import { intOrNull } from '../src/core/records/json/values';
import { isoText } from '../src/core/records/time';
import type { Both } from '../src/core/text/language';
import { signedIn } from './learners';
import { bodyOf, ok, type Json } from './reply';
import type { Routes } from './routes';
import type { Learner, World } from './world';

export interface Notice {
  readonly kind: Exclude<NotificationKind, 'unknown'>;
  readonly title: Both;
  readonly body?: Both;
  /** The page that it opens: `to('/friends')`, of `core/places`. */
  readonly link?: string;
}

interface Kept {
  readonly id: string;
  readonly kind: string;
  readonly title: Both;
  readonly body: Both | null;
  readonly link: string | null;
  readAt: string | null;
  readonly createdAt: string;
}

const mostPerPage = 100;

/**
 * Tells a learner something, unless they have switched that kind off:
 *
 *     notify(world, learner, {
 *       kind: 'social',
 *       title: { en: 'Nadia wants to be friends', id: 'Nadia ingin berteman' },
 *       link: to('/friends'),
 *     });
 */
export function notify(world: World, learner: Learner, notice: Notice, at = Date.now()): void {
  const { kind, title, body = null, link = null } = notice;
  const setting = notificationSettingKey(kind);
  if (setting !== null && learner.settings[setting] === false) return;
  const known = inboxOf(world, learner);
  known.unshift({
    id: randomUUID(),
    kind: NotificationKind.wire[kind],
    title,
    body,
    link,
    readAt: null,
    createdAt: isoText(at),
  });
}

/** The same as a push message: its texts in the learner's language, for the notification of a device. */
export const pushMessageOf = ({ kind, title, body, link }: Notice, locale: UiLocale): Json => ({
  title: title[locale],
  kind: NotificationKind.wire[kind],
  ...(body && { body: body[locale] }),
  ...(link !== undefined && { link }),
});

export const countUnread = (world: World, learner: Learner): number =>
  inboxOf(world, learner).filter(isUnread).length;

/** The newest first. */
export const inboxOf = (world: World, learner: Learner): Kept[] =>
  world.part(learner, 'inbox', () => []);

const isUnread = ({ readAt }: Kept): boolean => readAt === null;

/** What learners are told, until they throw it away. */
export function inbox(routes: Routes): void {
  routes.get(
    '/api/notifications',
    signedIn((context, learner) => {
      const { page: pageText, pageSize: sizeText, unread } = context.req.query();
      const page = Math.max(intOrNull(pageText) ?? 1, 1);
      const pageSize = Math.min(Math.max(intOrNull(sizeText) ?? 20, 1), mostPerPage);
      const all = inboxOf(context.get('world'), learner);
      const asked = unread === 'true' ? all.filter(isUnread) : all;
      const items = asked.slice((page - 1) * pageSize, page * pageSize);
      return ok(context, items, { total: asked.length, page, pageSize });
    }),
  );
  const mark = (isMeant: (id: string, ids: unknown) => boolean) =>
    signedIn(async (context, learner) => {
      const { ids } = await bodyOf(context);
      const meant = inboxOf(context.get('world'), learner).filter(
        (one) => isUnread(one) && isMeant(one.id, ids),
      );
      for (const one of meant) one.readAt = isoText(Date.now());
      return ok(context, { count: meant.length });
    });
  routes.post(
    '/api/notifications/mark-read',
    mark((id, ids) => Array.isArray(ids) && ids.includes(id)),
  );
  routes.post(
    '/api/notifications/mark-all-read',
    mark(() => true),
  );
  // Gone already is gone: another device may have been faster.
  routes.delete(
    '/api/notifications/:id',
    signedIn((context, learner) => {
      const all = inboxOf(context.get('world'), learner);
      const place = all.findIndex(({ id }) => id === context.req.param('id'));
      if (place >= 0) all.splice(place, 1);
      return ok(context);
    }),
  );
}
