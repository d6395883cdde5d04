import type { SystemMaintenance, SystemStatus } from '../../../src/core/system/system-status';
import { ok, type Json, type Told } from '../../shared/reply';
import type { Routes } from '../../shared/routes';

/** What is the same for everybody: configuration and status. */
export function system(routes: Routes): void {
  routes.get('/health', (context) => ok(context));
  routes.get('/api/system/client-config', (context) =>
    ok<Json>(context, context.get('world').config),
  );
  routes.get('/api/system/status', (context) =>
    ok<Told<SystemStatus, 'maintenance'>>(context, {
      maintenance: { enabled: false } satisfies Told<SystemMaintenance, 'enabled'>,
      serverTime: new Date().toISOString(),
      banners: [],
      ...context.get('world').status,
    }),
  );
}
