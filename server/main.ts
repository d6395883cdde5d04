import { serve } from '@hono/node-server';

import { createServer } from './app';
import { seed } from './learners';

const port = Number(process.env.API_PORT ?? 4000);
const file = process.env.DATA_FILE ?? '.data/world.json';
const routes = createServer(file);

serve({ fetch: routes.fetch, port }, () => {
  console.log(`\nVelunkora: http://localhost:${process.env.PORT ?? 4173}`);
  console.log(`Sign in as ${seed.email} with the password ${seed.password}`);
  console.log(`The server's mails: http://localhost:${port}/mails\n`);
});
