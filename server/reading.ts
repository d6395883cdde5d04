import type { Routes } from './routes';

export function reading(_routes: Routes): void {}
