/*
 * Types the Hono context, so that route handlers read the world and the test switches
 * type-checked.
 */
import type { Context, Hono } from 'hono';

import type { TestSwitches } from './switches';
import type { World } from './world';

/** What every route can reach: `context.get('world')`. */
export interface Env {
  Variables: { world: World; switches: TestSwitches };
}
export type Routes = Hono<Env>;
export type RouteContext = Context<Env>;
