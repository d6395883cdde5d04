import { serve } from '@hono/node-server';

import { createServer } from './app';

const port = Number(process.env.API_PORT ?? 4000);
serve({ fetch: createServer().fetch, port }, () =>
  console.log(`Velunkora is at http://localhost:${process.env.PORT ?? 4173}`),
);
