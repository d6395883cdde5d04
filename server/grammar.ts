import type { Routes } from './routes';

export function grammar(_routes: Routes): void {}
