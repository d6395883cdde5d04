/*
 * Checks how profile JSON is read, where the rank ladder ends, and what a viewer sees as access
 * and connection change. The first tests call the readers and the ladder directly. The last one
 * drives a test learner against a test server, and its steps build on each other: what an offline
 * look returns depends on the looks before it.
 */
import { expect, test } from 'vitest';

import { seed } from '../../../../server/shared/learners';
import { budi } from '../../../core/account/test-device';
import { TestLearner } from '../../../core/account/test-learner';
import { rankTierById } from '../../../core/models/rank-ladder';
import { rankTierLabel } from '../../../core/text/rank-labels';
import { profileProvider } from './profile-reading';
import { readPublicProfile } from './public-profile';

const dewi = { id: '7', username: 'dewi', displayName: ' Dewi ' };
/**
 * Seven in the morning at +07:00 is midnight UTC, so this must read as Date.UTC(2026, 2, 1), where
 * month 2 is March.
 */
const joinedAt = '2026-03-01T07:00:00+07:00';
const stranger = { isSelf: false, isFriend: false };

// Each row is laid over the same base person and only the listed fields are compared. Fractions
// are cut, so 1234.9 gives 1234, while numbers and flags sent as strings do not count. The row
// with tier 99 has no rating, so the standing is dropped without the out-of-range error that such
// a tier would raise.
test.each([
  [{}, { displayName: ' Dewi ', viewer: stranger, xp: 0, standing: null, visibility: null }],
  [{ learning: { xp: 1234.9, currentStreak: '5' } }, { xp: 1234, currentStreak: 0 }],
  [{ viewer: { isSelf: 'true', isFriend: true } }, { viewer: { isSelf: false, isFriend: true } }],
  [{ joinedAt }, { joinedAt: Date.UTC(2026, 2, 1) }],
  [
    { joinedAt: 'May 1, 2024', avatarUrl: 7 },
    { joinedAt: null, avatarUrl: null },
  ],
  [{ visibility: 'friends' }, { visibility: 'friends' }],
  [{ visibility: 'everyone' }, { visibility: 'public' }],
  [{ standing: { mmr: 1360.5, tierId: 8 } }, { standing: { mmr: 1360, tier: { id: 8 } } }],
  [{ standing: { mmr: 1360, tierId: '8' } }, { standing: null }],
  [{ standing: { tierId: 99 } }, { standing: null }],
])('a profile with %j', (given, read) =>
  expect(readPublicProfile({ ...dewi, ...given })).toMatchObject(read),
);

// A numeric id or a blank name costs the whole profile, although the padded name ' Dewi ' is kept
// as it is.
test.each([null, [], { ...dewi, id: 7 }, { ...dewi, displayName: ' ' }])(
  '%j is no profile',
  (data) => expect(readPublicProfile(data)).toBeNull(),
);

test('the ladder ends at both ends', () => {
  // Ids run from 1 to 19, and the neighbours 0 and 20 must throw instead of settling on the
  // nearest tier.
  const labels = [1, 13, 18, 19].map((id) => rankTierLabel(rankTierById(id)).id);
  expect(labels).toEqual(['Perunggu III', 'Platinum I', 'Master', 'Apex']);
  expect(() => rankTierById(0)).toThrow('Tier id out of range: 0');
  expect(() => rankTierById(20)).toThrow('Tier id out of range: 20');
});

test('who may see a profile, and what a missing or broken one leads to', async () => {
  const learner = await TestLearner.begin();
  const { device, container } = learner;
  // Subscribes before refreshing so the provider has a listener while it loads, then reads what it
  // holds afterwards.
  const look = async (username = 'dewi') => {
    const profile = profileProvider(username);
    container.subscribe(profile, () => {});
    await container.control(profile).refresh();
    return container.read(profile);
  };
  const found = { known: { value: { viewer: stranger, visibility: null } }, stale: null };
  const notFound = { known: null, failure: { is: 'notFound' } };
  expect(await look()).toMatchObject(found);
  expect(await look('no/body?')).toMatchObject(notFound);

  // Offline, the profile seen before is still known but marked stale, while one that was never
  // loaded has nothing to show.
  device.isOnline = false;
  expect(await look()).toMatchObject({ ...found, stale: { is: 'network' } });
  expect(await look('budi')).toMatchObject({ known: null, failure: { is: 'network' } });
  device.isOnline = true;
  expect(await look()).toMatchObject(found);

  const settings = { profileVisibility: 'private' };
  await device.tellServer('learner', { email: seed.email, settings });
  expect(await look()).toMatchObject(notFound);
  device.isOnline = false; // what may not be seen any more is not kept either
  expect(await look()).toMatchObject({ known: null, failure: { is: 'network' } });
  device.isOnline = true;
  await learner.signIn(budi);
  expect(await look()).toMatchObject(notFound);
  // The seed account is dewi, so the same private profile opens again, now with its visibility
  // included.
  await learner.signIn(seed.email);
  const own = { viewer: { isSelf: true }, visibility: 'private' };
  expect(await look()).toMatchObject({ known: { value: own } });

  const path = '/api/user/profile/dewi';
  // Tier 20 is past the end of the ladder, so reading throws despite status 200. The failure has
  // to surface as malformed.
  const body = { ok: true, data: { ...dewi, standing: { mmr: 1, tierId: 20 } } };
  await device.tellServer('faults', { path, status: 200, body });
  expect(await look()).toMatchObject({ stale: { is: 'malformed' } });
});
