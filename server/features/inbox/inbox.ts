import { textOrNull } from '../../../src/core/records/json/values';
import { isoText } from '../../../src/core/records/time';
import type { InboxNotification } from '../../../src/features/inbox/data/inbox-notification';
import type { MarkedReply } from '../../../src/features/inbox/data/notifications-repository';
import { isHiddenFrom } from '../../shared/acquaintances';
import { signedIn } from '../../shared/learners';
import { inboxOf, isUnread, type KeptNotice } from '../../shared/notices';
import { bodyOf, numberOf, ok, pageOf, type Json, type Told } from '../../shared/reply';
import type { Routes } from '../../shared/routes';
import type { Learner, World } from '../../shared/world';
import { challengesIn } from '../../versus/challenges';
import { tournamentsIn } from '../../versus/tournaments';

const usualSize = 20;

/** What learners are told, until they throw it away. */
export function inbox(routes: Routes): void {
  routes.get(
    '/api/notifications',
    signedIn((context, learner) => {
      const all = newsFor(context.get('world'), learner);
      const asked = context.req.query('unread') === 'true' ? all.filter(isUnread) : all;
      const items = pageOf(context, asked, usualSize).map(shownNotice);
      return ok<readonly InboxNotification[]>(context, items, {
        total: asked.length,
        page: numberOf(context, 'page', 1),
        pageSize: numberOf(context, 'pageSize', usualSize),
      });
    }),
  );
  const mark = (isMeant: (notice: KeptNotice, body: Json) => boolean) =>
    signedIn(async (context, learner) => {
      const body = await bodyOf(context);
      const meant = inboxOf(context.get('world'), learner).filter(
        (one) => isUnread(one) && isMeant(one, body),
      );
      for (const one of meant) one.readAt = isoText(Date.now());
      return ok<MarkedReply>(context, { count: meant.length });
    });
  routes.post(
    '/api/notifications/mark-read',
    mark(({ id }, { ids }) => Array.isArray(ids) && ids.includes(id)),
  );
  routes.post(
    '/api/notifications/mark-all-read',
    mark(({ createdAt }, { until }) => createdAt <= (textOrNull(until) ?? createdAt)),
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

export const shownNotice = (notice: KeptNotice): Told<InboxNotification> => {
  const { id, kind, title, body, link, readAt, createdAt } = notice;
  return { id, kind, title, body, link, readAt, createdAt };
};

export const countUnread = (world: World, learner: Learner): number =>
  newsFor(world, learner).filter(isUnread).length;

/** With what tournaments and bots have done meanwhile: nothing moves them while nobody looks. */
export function newsFor(world: World, learner: Learner): readonly KeptNotice[] {
  const now = Date.now();
  tournamentsIn(world, now);
  challengesIn(world, now);
  return inboxOf(world, learner).filter(
    ({ about, evenIfApart }) => evenIfApart || !isHiddenFrom(world, learner, about),
  );
}
