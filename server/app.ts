import { Hono } from 'hono';

export function createServer(): Hono {
  return new Hono();
}
