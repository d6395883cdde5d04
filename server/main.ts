import type { Server } from 'node:http';

import { serve } from '@hono/node-server';

import { createServer } from './app';
import { prepareLookups } from './features/dictionary/prepare-lookups';
import { settleVeteran, veteran } from './seeds/veteran';
import { seed, teacher } from './shared/learners';
import { liveMatches } from './versus/live-matches';
import { Worlds } from './worlds';

const port = Number(process.env.API_PORT ?? 4000);
const file = process.env.DATA_FILE || '.data/world.json';
const worlds = new Worlds(file);
const routes = createServer(worlds);
if (process.env.VETERAN) await settleVeteran(worlds.named('').world);
process.on('exit', () => worlds.write());
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit());

// It hands out every mail, with the links for new passwords: only this machine may ask.
const server = serve({ fetch: routes.fetch, port, hostname: '127.0.0.1' }, () => {
  console.log(`\nVelunkora: http://localhost:${process.env.PORT ?? 4173}`);
  console.log(`Sign in as ${seed.email} with the password ${seed.password}`);
  console.log(`or as the teacher ${teacher.email}; the code of her class is ${teacher.classCode}`);
  if (process.env.VETERAN) console.log(`or, after three years of learning, as ${veteran.email}`);
  console.log(`The server's mails: http://localhost:${port}/mails`);
  console.log(`Learners' feedback, to be answered: http://localhost:${port}/feedback\n`);
  void prepareLookups();
  // What fails for one learner, in a timer of a match for example, must not end the others' server.
  process.on('uncaughtException', (error) => console.error(error));
});
liveMatches(server as Server, worlds);
