import { expect, test } from 'vitest';

import { knownRankTier, rankTierById, rankTierForRating, rankTierLabel } from './rank-ladder';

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

test('a tier is known by its label, and an id of a newer server by nothing', () => {
  expect(rankTierLabel(rankTierById(13)).id).toBe('Platinum I');
  expect(rankTierLabel(rankTierById(19)).en).toBe('Apex');
  expect([knownRankTier(0), knownRankTier(20), knownRankTier(null)]).toEqual([null, null, null]);
  expect(() => rankTierById(20)).toThrow('Tier id out of range: 20');
});
