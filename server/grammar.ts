import { Desk } from './desk';
import { signedIn } from './learners';
import { ok } from './reply';
import type { Routes } from './routes';

export function grammar(routes: Routes): void {
  routes.get(
    '/api/grammar/summary',
    signedIn((context, learner) =>
      ok(context, new Desk(context.get('world'), learner).grammarSummary()),
    ),
  );
}
