import type { Routes } from './routes';

export function dictionary(_routes: Routes): void {}
