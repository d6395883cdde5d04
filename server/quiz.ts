import type { Routes } from './routes';

export function quiz(_routes: Routes): void {}
