import { randomUUID } from 'node:crypto';

import type { UiLocale } from '../../src/core/models/account';
import { NotificationKind } from '../../src/core/models/notification-kind';
import { isoText } from '../../src/core/records/time';
import { notificationSettingKey } from '../../src/core/settings/notification-prefs';
import type { Both } from '../../src/core/text/language';
import type { InboxNotification } from '../../src/features/inbox/data/inbox-notification';
import type { Told } from './reply';
import type { Learner, World } from './world';

export interface Notice {
  /** A `tournament` calls the learner on every page, as does a link to a match: only for what cannot wait. */
  readonly kind: Exclude<NotificationKind, 'unknown'>;
  readonly title: Both;
  readonly body?: Both;
  /** The page that it opens: `to('/friends')`, of `core/places`. */
  readonly link?: string;
  /**
   * The id of whom it speaks: it goes with their account, and is hidden from those who are shut out by them,
   * or have shut them out.
   */
  readonly about?: string | undefined;
  /** Not hidden: the two still have to do with each other. */
  readonly evenIfApart?: boolean;
}

export interface KeptNotice {
  readonly id: string;
  readonly kind: string;
  readonly title: Both;
  readonly body: Both | null;
  readonly link: string | null;
  readonly about?: string | undefined;
  readonly evenIfApart?: boolean;
  readAt: string | null;
  readonly createdAt: string;
}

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
  const { kind, title, body = null, link = null, about, evenIfApart = false } = notice;
  const setting = notificationSettingKey(kind);
  if (setting !== null && learner.settings[setting] === false) return;
  const known = inboxOf(world, learner);
  const createdAt = isoText(at);
  const older = known.findIndex((one) => one.createdAt <= createdAt);
  known.splice(older < 0 ? known.length : older, 0, {
    id: randomUUID(),
    kind: NotificationKind.wire[kind],
    title,
    body,
    link,
    about,
    ...(evenIfApart && { evenIfApart }),
    readAt: null,
    createdAt,
  });
}

/**
 * What is no longer so, and was not read yet, need not be told. Its title may not be enough to tell it: two
 * people may have the same name.
 */
export function takeBack(
  world: World,
  learner: Learner,
  title: Both,
  { body, link, about }: Pick<Notice, 'body' | 'link' | 'about'> = {},
): void {
  const known = inboxOf(world, learner);
  const place = known.findIndex(
    (one) =>
      isUnread(one) &&
      one.title.en === title.en &&
      (!body || one.body?.en === body.en) &&
      (!link || one.link === link) &&
      (!about || one.about === about),
  );
  if (place >= 0) known.splice(place, 1);
}

/** Who answers has read what they answer to, and who is done with something has seen it. */
export function readAbout(world: World, learner: Learner, link: string, title?: Both): void {
  for (const one of inboxOf(world, learner)) {
    const isMeant = one.link === link && (!title || one.title.en === title.en);
    if (isMeant) one.readAt ??= isoText(Date.now());
  }
}

/** For who may not open a page any more, nor those below it: what they have read of it leads nowhere. */
export function closePage(world: World, learner: Learner, page: string): void {
  const known = inboxOf(world, learner);
  const left = known.filter((one) => !isUnread(one) || !leadsTo(page, one));
  known.splice(0, known.length, ...left);
  endLinks(world, learner, page);
}

/** The page is closed, and what was told of it is still so. There two people have to meet no longer. */
export function endLinks(world: World, learner: Learner, page: string): void {
  const known = inboxOf(world, learner);
  const ended = known.map((one) =>
    leadsTo(page, one) ? { ...one, link: null, evenIfApart: false } : one,
  );
  known.splice(0, known.length, ...ended);
}

const leadsTo = (page: string, { link }: KeptNotice): boolean => link?.startsWith(page) === true;

/** Also where it was read: it asks for something that nobody can do any more. */
export function remove(world: World, learner: Learner, title: Both, link: string): void {
  const known = inboxOf(world, learner);
  const left = known.filter((one) => one.title.en !== title.en || one.link !== link);
  known.splice(0, known.length, ...left);
}

/** Their account is gone, and with it their name from what others were told of them. */
export function removeAbout(world: World, { id }: Learner): void {
  for (const learner of world.state.learners) {
    const known = inboxOf(world, learner);
    known.splice(0, known.length, ...known.filter(({ about }) => about !== id));
  }
}

/** The same as a push message: its texts in the learner's language, for the notification of a device. */
export const pushMessageOf = (
  { kind, title, body, link }: Notice,
  locale: UiLocale,
): Told<InboxNotification, 'title' | 'body'> => ({
  title: title[locale],
  kind: NotificationKind.wire[kind],
  body: body?.[locale],
  link,
});

/** The newest first. */
export const inboxOf = (world: World, learner: Learner): KeptNotice[] =>
  world.part(learner, 'inbox', () => []);

export const isUnread = ({ readAt }: KeptNotice): boolean => readAt === null;
