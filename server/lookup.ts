import type { Routes } from './routes';

export function lookup(_routes: Routes): void {}
