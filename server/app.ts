import { Hono } from 'hono';
import { cors } from 'hono/cors';

import { settleKnowledge } from './course/knowledge';
import { assessments } from './features/assessments/assessments';
import { auth } from './features/auth/auth';
import { collection } from './features/collection/collection';
import { conquest } from './features/conquest/conquest';
import { dailyClaim } from './features/daily-claim/daily-claim';
import { dictionary } from './features/dictionary/dictionary';
import { lookup } from './features/dictionary/lookup';
import { discovery } from './features/discovery/discovery';
import { flashcards } from './features/flashcards/flashcards';
import { reviewStats } from './features/flashcards/review-stats';
import { grammar } from './features/grammar/grammar';
import { help } from './features/help/help';
import { home } from './features/home/home';
import { inbox } from './features/inbox/inbox';
import { juku } from './features/juku/juku';
import { finishTasksOf } from './features/juku/tasks';
import { lessons } from './features/learn/lessons';
import { challenges } from './features/play/challenges';
import { play } from './features/play/play';
import { tournaments } from './features/play/tournaments';
import { quiz } from './features/quiz/quiz';
import { reading } from './features/reading/reading';
import { account } from './features/settings/account';
import { settings } from './features/settings/settings';
import { blocks } from './features/social/blocks';
import { feedback } from './features/social/feedback';
import { friendRequests } from './features/social/friend-requests';
import { friends } from './features/social/friends';
import { profiles } from './features/social/profiles';
import { sync } from './features/sync/sync';
import { system } from './features/system/system';
import { telemetry } from './features/system/telemetry';
import { translation } from './features/translate/translation';
import { wordPractice } from './features/word-practice/word-practice';
import { writing } from './features/writing/writing';
import { ownAddress } from './shared/own-address';
import { refuse } from './shared/reply';
import type { Env, Routes } from './shared/routes';
import { learnerOf } from './shared/tokens';
import { testSwitches } from './test-switches';
import { Worlds } from './worlds';

/** Each adds the routes of a feature. */
const features: readonly ((routes: Routes) => void)[] = [
  account,
  assessments,
  auth,
  blocks,
  challenges,
  collection,
  conquest,
  dailyClaim,
  dictionary,
  discovery,
  feedback,
  flashcards,
  friendRequests,
  friends,
  grammar,
  help,
  home,
  inbox,
  juku,
  lessons,
  lookup,
  play,
  profiles,
  quiz,
  reading,
  reviewStats,
  settings,
  sync,
  system,
  telemetry,
  tournaments,
  translation,
  wordPractice,
  writing,
];

/** Stands in for the real server on one machine. */
export function createServer(worlds = new Worlds()): Routes {
  const routes: Routes = new Hono<Env>();
  routes.use(
    cors({
      origin: (origin) => (ownAddress.test(origin) ? origin : null),
      allowHeaders: [
        'authorization',
        'content-type',
        'accept-language',
        'x-client-platform',
        'x-client-version',
        'x-ui-locale',
        'x-world',
      ],
      allowMethods: ['GET', 'POST', 'PUT', 'PATCH', 'DELETE'],
      exposeHeaders: [
        'date',
        'retry-after',
        'ratelimit-limit',
        'ratelimit-remaining',
        'ratelimit-reset',
      ],
      maxAge: 600,
    }),
  );
  routes.use(async (context, next) => {
    const { world, switches } = worlds.named(context.req.header('x-world') ?? '');
    context.set('world', world);
    context.set('switches', switches);
    const learner = learnerOf(context);
    if (learner && settleKnowledge(world, learner)) world.save();
    await next();
    context.header('date', new Date().toUTCString());
    if (context.req.method === 'GET') return;
    await finishTasksOf(context);
    world.save();
  });
  testSwitches(routes);
  routes.post('/api/*', async (context, next) => {
    // Whoever shows a token is no guest: what they do would be nobody's.
    const isEnded = context.req.header('authorization') && !learnerOf(context);
    return isEnded ? refuse(context, 401, 'UNAUTHORIZED') : next();
  });
  for (const feature of features) feature(routes);
  routes.notFound((context) => context.json({ ok: false, error: 'NOT_FOUND' }, 404));
  routes.onError((error, context) => {
    console.error(error);
    return refuse(context, 500, 'INTERNAL');
  });
  return routes;
}
