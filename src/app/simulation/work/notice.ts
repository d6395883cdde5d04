/*
 * Puts a numbered notice into the learner's inbox on the server, marks it read through the app,
 * and finds the read ones again by the start of their title.
 */
import { inboxOf, notify } from '../../../../server/shared/notices';
import { notificationsRepositoryProvider } from '../../../features/inbox/data/notifications-repository';
import type { Work } from './work';

/** What learners are told, and have read. */
export const notice: Work = {
  weight: 6,
  async do({ world, window }) {
    const learner = world.learners.find(({ id }) => id === window.learnerId);
    if (!learner) return;
    const title = `notice ${world.trace.length}`;
    notify(world.server, learner, { kind: 'system', title: { en: title, id: title } });
    // The id is taken from the front of the inbox, which relies on the newest notice standing
    // there.
    const id = inboxOf(world.server, learner)[0]?.id ?? '';
    const done = world.begin(notice, window, id);
    const inbox = window.ref.read(notificationsRepositoryProvider);
    const answer = await inbox.markNotificationsRead([id], () => (done.is = 'made'));
    if (answer.is === 'Ok') done.is = 'made';
  },
  found: ({ server }, learner) =>
    inboxOf(server, learner)
      .filter(({ readAt, title }) => readAt !== null && title.en.startsWith('notice '))
      .map(({ id }) => id),
};
