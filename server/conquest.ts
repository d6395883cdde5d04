import type { Routes } from './routes';

export function conquest(_routes: Routes): void {}
