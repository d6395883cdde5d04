import type { Routes } from './routes';

export function assessments(_routes: Routes): void {}
