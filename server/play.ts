import type { Routes } from './routes';

export function play(_routes: Routes): void {}
