import type { Routes } from './routes';

export function wordPractice(_routes: Routes): void {}
