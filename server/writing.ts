import type { Routes } from './routes';

export function writing(_routes: Routes): void {}
