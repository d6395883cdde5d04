import { Hono, type Context } from 'hono';
import { cors } from 'hono/cors';

import { account } from './account';
import { auth } from './auth';
import { collection } from './collection';
import { flashcards } from './flashcards';
import { seed, seededLearners } from './learners';
import { lessons } from './lessons';
import { studyBefore } from './past';
import { profiles } from './profiles';
import { refuse } from './reply';
import { reviewStats } from './review-stats';
import { Study } from './study';
import { sync } from './sync';
import { system } from './system';
import { telemetry } from './telemetry';
import { TestSwitches, testSwitches } from './test-switches';
import { World } from './world';

/** What every route can reach: `context.get('world')`. */
export interface Env {
  Variables: { world: World; switches: TestSwitches };
}
export type Routes = Hono<Env>;
export type RouteContext = Context<Env>;

/** A feature is one file: a function that adds its routes. List it here. */
const features: readonly ((routes: Routes) => void)[] = [
  system,
  auth,
  account,
  profiles,
  sync,
  lessons,
  collection,
  flashcards,
  reviewStats,
  telemetry,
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
  if (learner) studyBefore(new Study(world, learner), Date.now());
}
