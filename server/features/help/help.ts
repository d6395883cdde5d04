import { ok } from '../../shared/reply';
import type { Routes } from '../../shared/routes';

/** How often an article of the help centre is read and liked. Nobody counts it here. */
export function help(routes: Routes): void {
  routes.post('/api/help/stat', (context) => ok(context));
}
