import { spawn, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { createServer, connect, type AddressInfo } from 'node:net';
import { networkInterfaces, tmpdir } from 'node:os';
import { join } from 'node:path';

import { expect, onTestFinished, test } from 'vitest';

import { readJsonListOf } from '../src/core/records/json/readers';
import { mapOrEmpty } from '../src/core/records/json/values';
import { findHashedOptionIndex } from '../src/features/quiz/grading';
import { seed } from './shared/learners';
import { textOf, type Json } from './shared/reply';
import type { World } from './shared/world';

test('answers nobody outside of this machine', async () => {
  const { port } = await start('');
  const outside = Object.values(networkInterfaces())
    .flatMap((addresses) => addresses ?? [])
    .filter(({ family, internal }) => family === 'IPv4' && !internal)
    .map(({ address }) => address);
  // A machine without a network has this address as well, on most systems.
  const addresses = ['127.0.0.1', '127.0.0.2', ...outside];
  const answering = await Promise.all(addresses.map((address) => answers(address, port)));
  expect(addresses.filter((_, index) => answering[index])).toEqual(['127.0.0.1']);
});

test('what was just changed is there after a stop', async () => {
  const file = newFile();
  const { port, server } = await start(file);
  const link = { method: 'POST', body: JSON.stringify({ email: seed.email }) };
  expect((await fetch(`http://127.0.0.1:${port}/auth/forgot-password`, link)).ok).toBe(true);
  await stop(server);
  const { mails } = JSON.parse(readFileSync(file, 'utf8')) as World['state'];
  expect(mails.map(({ to }) => to)).toContain(seed.email);
});

test('who is in the middle of a practice goes on when the server has started anew', async () => {
  const file = newFile();
  const before = await start(file);
  const quiz = await ask(before.port, '/api/quiz/questions?level=N5&count=2&types=particle');
  const drill = await ask(before.port, '/api/word-practice/session', { mode: 'meaning', count: 5 });
  const found = await ask(before.port, '/api/discovery/discover', { input: '高い' });
  await stop(before.server);
  const { port } = await start(file);
  const { sessionId, data: questions } = quiz;
  expect(await ask(port, '/api/quiz/submit', answered(sessionId, questions))).toMatchObject({
    data: { correctCount: 2, totalCount: 2 },
  });
  const { sessionId: drillId, questions: words } = mapOrEmpty(drill.data);
  expect(await ask(port, '/api/word-practice/submit', answered(drillId, words))).toMatchObject({
    data: { correctCount: 5, total: 5 },
  });
  const [{ challengeId } = {}] = readJsonListOf(mapOrEmpty(found.data).challenges, mapOrEmpty);
  const guess = { challengeId, senseId: 1 };
  expect(await ask(port, '/api/discovery/answer', guess)).toMatchObject({
    data: { correct: false },
  });
});

/** All of it right. */
const answered = (sessionId: unknown, questions: unknown) => ({
  sessionId,
  answers: readJsonListOf(questions, mapOrEmpty).map(({ id, qid, nonce, answerToken }) => ({
    questionId: id ?? qid,
    answer: findHashedOptionIndex(textOf(nonce), textOf(answerToken), 4),
  })),
});

function newFile(): string {
  const folder = mkdtempSync(join(tmpdir(), 'world-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  return join(folder, 'world.json');
}

async function ask(port: number, path: string, body?: object): Promise<Json> {
  const sent = body && { method: 'POST', body: JSON.stringify(body) };
  return (await (await fetch(`http://127.0.0.1:${port}${path}`, sent)).json()) as Json;
}

async function start(file: string) {
  const port = await freePort();
  const env = { ...process.env, API_PORT: String(port), DATA_FILE: file };
  const server = spawn(process.execPath, ['--import', 'tsx', 'server/main.ts'], { env });
  onTestFinished(() => stop(server));
  await once(server.stdout, 'data'); // it says where it is
  return { port, server };
}

/** It writes what is left, and ends. */
async function stop(server: ChildProcess): Promise<void> {
  if (server.exitCode !== null) return;
  server.kill();
  await once(server, 'exit');
}

async function freePort(): Promise<number> {
  const probe = createServer().listen(0);
  await once(probe, 'listening');
  const { port } = probe.address() as AddressInfo;
  probe.close();
  await once(probe, 'close');
  return port;
}

function answers(host: string, port: number): Promise<boolean> {
  const socket = connect({ host, port, timeout: 5000 });
  return new Promise<boolean>((resolve) => {
    socket.on('connect', () => resolve(true));
    socket.on('error', () => resolve(false));
    socket.on('timeout', () => resolve(false));
  }).finally(() => socket.destroy());
}
