import type { Routes } from './routes';

export function settings(_routes: Routes): void {}
