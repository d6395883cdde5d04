import type { Routes } from './routes';

export function translation(_routes: Routes): void {}
