import { serve } from '@hono/node-server';

import { createServer } from './app';
import { seed } from './learners';

const port = Number(process.env.API_PORT ?? 4000);
const file = process.env.DATA_FILE ?? '.data/world.json';
const routes = createServer(file);

// It hands out every mail, with the links for new passwords: only this machine may ask.
serve({ fetch: routes.fetch, port, hostname: '127.0.0.1' }, () => {
  console.log(`\nVelunkora: http://localhost:${process.env.PORT ?? 4173}`);
  console.log(`Sign in as ${seed.email} with the password ${seed.password}`);
  console.log(`The server's mails: http://localhost:${port}/mails\n`);
});
