import type { Routes } from './routes';

export function feedback(_routes: Routes): void {}
