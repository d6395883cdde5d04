import { Hono } from 'hono';
import { cors } from 'hono/cors';

import { account } from './account';
import { assessments } from './assessments';
import { auth } from './auth';
import { blocks } from './blocks';
import { challenges } from './challenges';
import { collection } from './collection';
import { conquest } from './conquest';
import { dailyClaim } from './daily-claim';
import { dictionary } from './dictionary';
import { discovery } from './discovery';
import { feedback } from './feedback';
import { flashcards } from './flashcards';
import { friendRequests } from './friend-requests';
import { friends } from './friends';
import { grammar } from './grammar';
import { help } from './help';
import { home } from './home';
import { inbox } from './inbox';
import { juku } from './juku';
import { finishTasksOf } from './juku/tasks';
import { lessons } from './lessons';
import { lookup } from './lookup';
import { play } from './play';
import { profiles } from './profiles';
import { quiz } from './quiz';
import { reading } from './reading';
import { refuse } from './reply';
import { reviewStats } from './review-stats';
import type { Env, Routes } from './routes';
import { settings } from './settings';
import { sync } from './sync';
import { system } from './system';
import { telemetry } from './telemetry';
import { testSwitches } from './test-switches';
import { tournaments } from './tournaments';
import { translation } from './translation';
import { wordPractice } from './word-practice';
import { Worlds } from './worlds';
import { writing } from './writing';

/** A feature is one file: a function that adds its routes. List it here. */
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
      origin: (origin) => origin,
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
    await next();
    context.header('date', new Date().toUTCString());
    if (context.req.method === 'GET') return;
    await finishTasksOf(context);
    world.save();
  });
  testSwitches(routes);
  for (const feature of features) feature(routes);
  routes.notFound((context) => refuse(context, 404, 'NOT_FOUND'));
  routes.onError((error, context) => {
    console.error(error);
    return refuse(context, 500, 'INTERNAL');
  });
  return routes;
}
