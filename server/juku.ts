import type { Routes } from './routes';

export function juku(_routes: Routes): void {}
