import type { Routes } from './routes';

export function discovery(_routes: Routes): void {}
