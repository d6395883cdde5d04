import { announcements } from './juku/announcements';
import { applications } from './juku/applications';
import { classes } from './juku/classes';
import { beginFirstClass } from './juku/first-class';
import { joining } from './juku/joining';
import { reports } from './juku/reports';
import { roster } from './juku/roster';
import { tasks } from './juku/tasks';
import { threads } from './juku/threads';
import type { Routes } from './routes';

/** Small classes with a teacher. */
export function juku(routes: Routes): void {
  for (const path of ['/api/juku/*', '/api/classroom/*', '/:locale/juku/apply']) {
    routes.use(path, async (context, next) => {
      await beginFirstClass(context.get('world'));
      await next();
    });
  }
  for (const part of [
    applications,
    joining,
    classes,
    tasks,
    threads,
    announcements,
    roster,
    reports,
  ]) {
    part(routes);
  }
}
