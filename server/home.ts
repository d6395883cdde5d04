import type { Routes } from './routes';

export function home(_routes: Routes): void {}
