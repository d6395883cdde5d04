import { expect, test } from 'vitest';

import { NodeKind } from './learn';
import { mascotFamilyOf, MascotState } from './mascot';

test.each([
  ['test_out', 'testOut'],
  ['testOut', 'unknown'],
])('what travels as %s is the kind %s', (wire, member) => {
  expect(NodeKind.fromWire(wire)).toBe(member);
});

test('every mascot state is known by its family and name', () => {
  expect(MascotState.fromWire('greet.welcomeFirstTime')).toBe('greetWelcomeFirstTime');
  expect(MascotState.members.map(mascotFamilyOf)).not.toContain(undefined);
  expect(mascotFamilyOf('vsMatchFound')).toBe('vs');
});
