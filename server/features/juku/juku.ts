import type { Routes } from '../../shared/routes';
import { announcements } from './announcements';
import { applications } from './applications';
import { classes } from './classes';
import { beginFirstClass } from './first-class';
import { joining } from './joining';
import { reports } from './reports';
import { roster } from './roster';
import { tasks } from './tasks';
import { threads } from './threads';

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
