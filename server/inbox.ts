import type { Routes } from './routes';

export function inbox(_routes: Routes): void {}
