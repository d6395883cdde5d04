import type { HttpBindings } from '@hono/node-server';

import { textOrNull } from '../src/core/records/json/values';
import { settleVeteran, veteran } from './seeds/veteran';
import { notify, pushMessageOf } from './shared/notices';
import { bodyOf, ok, refuse, textOf, type Json } from './shared/reply';
import type { Routes } from './shared/routes';
import { quitChallenges } from './versus/challenges';
import { sendBotFor } from './versus/tournaments';

/** What tests do to the server, and ask of it, lies below /test. */
export function testSwitches(routes: Routes): void {
  routes.use(async (context, next) => {
    const { method, path } = context.req;
    if (path.startsWith('/test') || method === 'OPTIONS') return next();
    const switches = context.get('switches');
    const body = method === 'GET' ? null : await bodyOf(context);
    switches.note({ method, path, body });
    const fault = switches.take(method, path);
    if (!fault) return next();
    if (fault.delay) await new Promise((resolve) => setTimeout(resolve, fault.delay));
    if (fault.drop) {
      await next();
      (context.env as Partial<HttpBindings>).incoming?.socket.destroy();
      return;
    }
    if (fault.status === undefined) return next();
    const reply = typeof fault.body === 'string' ? fault.body : JSON.stringify(fault.body ?? {});
    return new Response(reply, { status: fault.status, headers: fault.headers ?? {} });
  });
  routes.post('/test/faults', async (context) => {
    const { path, times, ...fault } = await bodyOf(context);
    const count = typeof times === 'number' ? times : 1;
    context.get('switches').faults.push({ ...fault, path: textOf(path), times: count });
    return ok(context);
  });
  routes.post('/test/config', async (context) => {
    context.get('world').config = await bodyOf(context);
    return ok(context);
  });
  routes.post('/test/status', async (context) => {
    context.get('world').status = await bodyOf(context);
    return ok(context);
  });
  routes.post('/test/learner', async (context) => {
    const world = context.get('world');
    const { email, ...changes } = await bodyOf(context);
    const learner = world.learnerByEmail(textOf(email));
    if (!learner) return refuse(context, 404, 'NOT_FOUND');
    Object.assign(learner, changes);
    if (learner.block) {
      world.hangUp(learner);
      quitChallenges(world, learner.id);
      sendBotFor(world, learner.id);
    }
    return ok(context);
  });
  routes.post('/test/veteran', async (context) => {
    await settleVeteran(context.get('world'));
    return ok<Json>(context, veteran);
  });
  routes.post('/test/notify', async (context) => {
    const world = context.get('world');
    const { email, ...notice } = await bodyOf(context);
    const learner = world.learnerByEmail(textOf(email));
    if (!learner) return refuse(context, 404, 'NOT_FOUND');
    notify(world, learner, notice as never);
    return ok<Json>(context, pushMessageOf(notice as never, 'en'));
  });
  routes.post('/test/cut-lines', (context) => {
    context.get('switches').cutLines();
    return ok(context);
  });
  routes.post('/test/quick-mode', async (context) => {
    context.get('switches').quickMode = textOrNull((await bodyOf(context)).mode);
    return ok(context);
  });
  routes.post('/test/quick-bots', (context) => {
    context.get('switches').areBotsQuick = true;
    return ok(context);
  });
  routes.get('/test/requests', (context) =>
    ok<readonly Json[]>(context, context.get('switches').received),
  );
  routes.delete('/test', (context) => {
    const switches = context.get('switches');
    switches.faults = [];
    switches.received = [];
    Object.assign(context.get('world'), { config: {} satisfies Json, status: {} satisfies Json });
    return ok(context);
  });
}
