import { expect, test } from 'vitest';

import type { CollectedCard } from '../../../src/features/collection/collected-card';
import type { CollectionStats } from '../../../src/features/collection/collection-stats';
import { wordNamed } from '../../content/word-names';
import { words } from '../../content/words';
import { budi, TestClient } from '../../shared/test-client';

const { ask } = new TestClient(budi, 'id');

test('a search finds a word by its forms and parts, and first what was most likely meant', async () => {
  for (const [minute, name] of ['食べる', 'お母さん', '食べ物'].entries()) {
    const occurredAt = new Date(Date.now() - (10 - minute) * 60_000).toISOString();
    await ask('/api/collection', { wordId: wordNamed(name).id, occurredAt });
  }
  const found = async (text: string) => {
    const cards = await ask<readonly CollectedCard[]>(`/api/collection?q=${encodeURI(text)}`);
    return cards.map(({ expression }) => expression);
  };
  expect(await found('')).toEqual(['食べ物', 'お母さん', '食べる']); // the newest first
  expect(await found('makan')).toEqual(['食べる', '食べ物']);
  expect(await found('tabemashita')).toEqual(['食べる']);
  expect(await found('かあさん')).toEqual(['お母さん']);
  expect(await found('asdfgh')).toEqual([]);
});

test('a level is full once all is known that we teach of it', async () => {
  await ask('/api/user/onboarding', { level: 'N4' });
  const { byLevel } = await ask<CollectionStats>('/api/collection/stats');
  const [ofN5] = byLevel;
  expect(ofN5).toEqual({ level: 'N5', collected: words.length, total: words.length });
});
