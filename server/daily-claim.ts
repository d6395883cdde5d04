import type { Routes } from './routes';

export function dailyClaim(_routes: Routes): void {}
