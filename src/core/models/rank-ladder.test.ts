import { expect, test } from 'vitest';

import { knownRankTier, rankTierById, rankTierForRating } from './rank-ladder';

test.each([
  [0, 'Genin III'],
  [799, 'Genin III'],
  [875, 'Genin II'],
  [1274, 'Chunin I'],
  [2199, 'Kage I'],
  [2200, 'Daimyo'],
  [9000, 'Daimyo'],
])('a rating of %i is at %s', (rating, title) =>
  expect(rankTierForRating(rating).title).toBe(title),
);

test('an id of a newer server is no tier', () => {
  expect([knownRankTier(0), knownRankTier(20), knownRankTier(null)]).toEqual([null, null, null]);
  expect(() => rankTierById(20)).toThrow('Tier id out of range: 20');
});
