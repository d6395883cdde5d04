import type { Routes } from './routes';

export function friends(_routes: Routes): void {}
