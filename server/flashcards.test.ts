import { createHash } from 'node:crypto';

import { beforeEach, expect, test } from 'vitest';

import { createServer, type Routes } from './app';
import { seed } from './learners';
import type { Json } from './reply';

let server: Routes;
let headers: Record<string, string>;
beforeEach(async () => {
  server = createServer();
  const { token } = await ask('POST', '/auth/login', seed);
  headers = { authorization: `Bearer ${String(token)}`, 'x-ui-locale': 'id' };
});

async function ask(method: string, path: string, body?: object): Promise<Json> {
  const request = { method, headers, ...(body ? { body: JSON.stringify(body) } : {}) };
  const reply = await server.request(path, request);
  return ((await reply.json()) as { data: Json }).data;
}

test('a learner with a past has cards of all kinds to repeat, new ones, and their contents', async () => {
  const hub = await ask('GET', '/api/flashcard/hub');
  expect(hub).toMatchObject({ queue: { newPerDay: 20, newRemainingToday: 20 } });
  const { words, kana } = hub.decks as Record<string, { due: number; newAvailable: number }>;
  expect(words?.due).toBeGreaterThan(words?.newAvailable ?? 0);
  expect(kana?.due).toBeGreaterThan(kana?.newAvailable ?? 0);
  const { cards } = (await ask('GET', '/api/flashcard/queue?limit=200')) as { cards: Json[] };
  expect(new Set(cards.map(({ cardType }) => cardType))).toEqual(
    new Set(['word', 'kana', 'grammar']),
  );
});

test('a sentence can be checked by its choices and by what was typed', async () => {
  const { cards } = (await ask('GET', '/api/grammar/queue?limit=50')) as {
    cards: { cloze: Cloze }[];
  };
  for (const { cloze } of cards) {
    const { choices, choicesReading, answerToken, acceptTokens } = cloze;
    const right = choices.findIndex((choice) => fits(answerToken, choice));
    expect(right).toBeGreaterThanOrEqual(0);
    expect(acceptTokens.some((token) => fits(token, choicesReading[right] ?? ''))).toBe(true);
  }
});

interface Token {
  readonly nonce: string;
  readonly token: string;
}
interface Cloze {
  readonly choices: readonly string[];
  readonly choicesReading: readonly string[];
  readonly answerToken: Token;
  readonly acceptTokens: readonly Token[];
}
const fits = ({ nonce, token }: Token, answer: string) =>
  createHash('sha256').update(`${nonce}:${answer}`).digest('hex') === token;

test('words are explained in the language of the learner', async () => {
  const { cards } = (await ask('GET', '/api/flashcard/browse?level=N5&limit=800')) as {
    cards: Json[];
  };
  const water = cards.find(({ expression }) => expression === '水');
  expect(water).toMatchObject({ kana: 'みず', romaji: 'mizu', meanings: ['air'] });
});
