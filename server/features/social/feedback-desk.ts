import { to } from '../../../src/core/places';
import { lettersTo, reply, Threads } from '../../shared/feedback-threads';
import { feedbackDeskPage } from '../../shared/html-pages';
import { notify } from '../../shared/notices';
import { refuse } from '../../shared/reply';
import type { Routes } from '../../shared/routes';

/** The team's side: a page on which whoever runs this server reads the threads and answers them. */
export function answersOfTheTeam(routes: Routes): void {
  routes.get('/feedback', (context) => {
    const world = context.get('world');
    const letters = world.state.learners.flatMap((learner) =>
      new Threads(world, learner).all.map((thread) => ({
        learner,
        thread,
        reported: world.learnerById(thread.reportedUserId ?? ''),
      })),
    );
    return context.html(feedbackDeskPage(letters, lettersTo(world)));
  });
  routes.post('/feedback/:learnerId/:id', async (context) => {
    const { learnerId, id } = context.req.param();
    const world = context.get('world');
    const learner = world.learnerById(learnerId);
    const thread = learner && new Threads(world, learner).find(id);
    const body = new URLSearchParams(await context.req.text()).get('body')?.trim() ?? '';
    if (!thread) return refuse(context, 404, 'NOT_FOUND');
    if (body !== '') {
      reply(thread, { authorKind: 'admin', body });
      notify(world, learner, {
        kind: 'feedbackReply',
        title: { en: 'The Velunkora team replied', id: 'Tim Velunkora membalas' },
        body: { en: body, id: body },
        link: to('/feedback/:id', { id }),
      });
    }
    return context.redirect('/feedback', 303);
  });
}
