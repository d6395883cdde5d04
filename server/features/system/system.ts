import { ok } from '../../shared/reply';
import type { Routes } from '../../shared/routes';

/** What is the same for everybody: configuration and status. */
export function system(routes: Routes): void {
  routes.get('/health', (context) => ok(context));
  routes.get('/api/system/client-config', (context) => ok(context, context.get('world').config));
  routes.get('/api/system/status', (context) =>
    ok(context, {
      maintenance: { enabled: false },
      serverTime: new Date().toISOString(),
      banners: [],
      ...context.get('world').status,
    }),
  );
}
