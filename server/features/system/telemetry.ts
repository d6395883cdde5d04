import { ok } from '../../shared/reply';
import type { Routes } from '../../shared/routes';

/** What the application tells about itself. Nobody reads it here; the log of requests shows it. */
export function telemetry(routes: Routes): void {
  routes.post('/api/telemetry/events', (context) => ok(context));
  routes.post('/api/telemetry/errors', (context) => ok(context));
}
