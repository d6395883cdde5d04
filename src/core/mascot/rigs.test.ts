/*
 * Checks the rigs of the characters as they are really loaded, through `rigFor`. One test compares
 * the face names in the pose tables with the drawn variants, since both are plain strings and the
 * compiler cannot match them. The others pin down the sharing of rigs, the fallback to the neutral
 * face and the seeds.
 */
import { expect, test } from 'vitest';

import { MascotCharacter, MascotShapeSlot } from '../models/mascot';
import type { MascotPose } from './poses';
import { mascotSeed, variantShapes } from './rig';
import { rigFor } from './rigs';

test.each(MascotCharacter.members)('%s has drawn every face that its poses wear', async (name) => {
  const { poses, faceVariants } = await rigFor(name);
  // Gathers poses from all three places in the table, as a fidget can name faces too.
  const worn: MascotPose[] = [
    ...Object.values(poses.familyPoses),
    ...Object.values(poses.statePoses),
    ...poses.fidgets.flatMap(({ steps }) => steps.map(({ pose }) => pose)),
  ];
  // A pose without `faces`, such as one that only wags a tail, counts as neutral throughout.
  const missing = worn.flatMap(({ faces = {} }) =>
    MascotShapeSlot.members.filter((slot) => {
      // A missing neutral is no error, because `variantShapes` then draws nothing. Any other
      // missing name would silently show the neutral face, and that is what this finds.
      const variant = faces[slot] ?? 'neutral';
      return variant !== 'neutral' && !faceVariants[slot]?.[variant];
    }),
  );
  // Without this, a table that came out empty would pass, as nothing worn means nothing missing.
  expect(worn.length).toBeGreaterThan(10);
  expect(missing).toEqual([]);
});

test('a character is built once, and an unknown face part is the neutral one', async () => {
  const rig = await rigFor('karasu');
  // `toBe` compares identity: both calls must give the same object, not just an equal one.
  expect(await rigFor('karasu')).toBe(rig);
  // Identity again, which also proves that a neutral look of the eyes exists: without one, an
  // empty list would be compared with `undefined`.
  expect(variantShapes(rig, 'eyes', 'nobody')).toBe(rig.faceVariants.eyes?.neutral);
  expect(variantShapes(rig, 'lids', 'nobody')).toEqual([]);
});

// Fixed values guard the hash, since another seed would change how a character moves. Both have
// their highest bit set, so they also fail if the result is no longer made unsigned.
test.each([
  ['karasu', 0x8f95b61c],
  ['tsuru', 0xb8dd1e86],
] as const)('%s moves by a seed of its own', (name, seed) => {
  expect(mascotSeed(name)).toBe(seed);
});
