import { Hono } from 'hono';
import { cors } from 'hono/cors';

import { account } from './account';
import { assessments } from './assessments';
import { auth } from './auth';
import { collection } from './collection';
import { conquest } from './conquest';
import { learnBefore } from './course/past-lessons';
import { Standing } from './course/standing';
import { dailyClaim } from './daily-claim';
import { dictionary } from './dictionary';
import { discovery } from './discovery';
import { feedback } from './feedback';
import { flashcards } from './flashcards';
import { friends } from './friends';
import { grammar } from './grammar';
import { home } from './home';
import { inbox } from './inbox';
import { juku } from './juku';
import { seed, seededLearners } from './learners';
import { lessons } from './lessons';
import { lookup } from './lookup';
import { studyBefore } from './past';
import { play } from './play';
import { profiles } from './profiles';
import { quiz } from './quiz';
import { reading } from './reading';
import { refuse } from './reply';
import { reviewStats } from './review-stats';
import type { Env, Routes } from './routes';
import { settings } from './settings';
import { Study } from './study';
import { sync } from './sync';
import { system } from './system';
import { telemetry } from './telemetry';
import { TestSwitches, testSwitches } from './test-switches';
import { translation } from './translation';
import { wordPractice } from './word-practice';
import { World } from './world';
import { writing } from './writing';

/** A feature is one file: a function that adds its routes. List it here. */
const features: readonly ((routes: Routes) => void)[] = [
  account,
  assessments,
  auth,
  collection,
  conquest,
  dailyClaim,
  dictionary,
  discovery,
  feedback,
  flashcards,
  friends,
  grammar,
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
  translation,
  wordPractice,
  writing,
];

/**
 * Stands in for the real server on one machine. Requests with an `x-world` header get a world of
 * their own, so that tests do not meet each other.
 */
export function createServer(file: string | null = null): Routes {
  const worlds = new Map<string, { world: World; switches: TestSwitches }>();
  const worldOf = (name: string) => {
    const known = worlds.get(name);
    if (known) return known;
    const world = new World(name === '' ? file : null);
    if (world.state.learners.length === 0) settle(world);
    const made = { world, switches: new TestSwitches() };
    worlds.set(name, made);
    return made;
  };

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
    const { world, switches } = worldOf(context.req.header('x-world') ?? '');
    context.set('world', world);
    context.set('switches', switches);
    await next();
    context.header('date', new Date().toUTCString());
    if (context.req.method !== 'GET') world.save();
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

/** Fills an empty world: one of its learners has studied for some weeks. */
function settle(world: World): void {
  world.state.learners.push(...seededLearners());
  const learner = world.learnerByEmail(seed.email);
  if (!learner) return;
  const study = new Study(world, learner);
  studyBefore(study, Date.now());
  learnBefore(study, new Standing(world, learner, study), Date.now());
}
