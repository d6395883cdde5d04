import { expect, test } from 'vitest';

import { readMatchPlayer } from '../live/wire';
import { readChallenge } from './challenges';
import { readLeaderboardEntry } from './leaderboard';
import { readPlayDashboard } from './play-dashboard';

test('a tier stays hidden until all placement matches are played', () => {
  const topRating = { overallMmr: 1230, currentTier: { id: 6 }, calibrationMatchesPlayed: 3 };
  const read = (changes: object) =>
    readPlayDashboard({ topRating: { ...topRating, ...changes } }).topRating;
  expect(read({})).toMatchObject({ tierId: null, calibrated: false, calibrationMatchesPlayed: 3 });
  expect(read({ calibrationCompleted: true })).toMatchObject({ tierId: 6, rating: 1230 });
  expect(readPlayDashboard(null)).toMatchObject({ topRating: null, recentMatches: [] });
});

test('a broken list does not pass for an empty one', () => {
  expect(() => readPlayDashboard({ friends: 'none' })).toThrow('friends was a text');
});

test('a winner that cannot be read does not pass for a draw', () => {
  expect(() => readChallenge({ status: 'completed', winnerId: 7 })).toThrow(
    'winnerId was a number',
  );
  expect(readChallenge({ status: 'completed' }).winnerId).toBeNull();
});

test('the name of a rival does not turn the text around it', () => {
  const displayName = '\u202eBudi';
  const read = [
    readChallenge({ challenger: { displayName } }).challenger,
    readLeaderboardEntry({ displayName }),
    readMatchPlayer({ displayName }),
  ];
  expect(read.map((one) => one.displayName)).toEqual(['Budi', 'Budi', 'Budi']);
});

test.each([
  [{ overallMmr: null, mmr: 950 }, 950, null],
  [{ overallMmr: 'high', mmr: 950, tier: { id: 4 } }, 0, 4],
  [{ overallMmr: 1100, tierId: 5, tier: { id: 4 } }, 1100, 5],
])('an entry of the leaderboard reads in both of its forms: %o', (entry, rating, tierId) => {
  expect(readLeaderboardEntry(entry)).toMatchObject({ rating, tierId, displayName: '' });
});
