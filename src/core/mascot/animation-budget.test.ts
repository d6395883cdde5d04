/*
 * Shows how the budget deals out full, blinkOnly and off in order of arrival, with a stubbed
 * device class and without an animator.
 */
import { expect, test } from 'vitest';

import { deviceClass, type DeviceClass } from '../platform/device-class';
import { touchedWithin } from '../platform/touched-within';
import { Container } from '../state/container';
import { override } from '../state/provider';
import { mascotAnimationBudgetProvider, type LifeMode } from './animation-budget';

function screenOf(device: DeviceClass, count: number) {
  const container = new Container([
    override(deviceClass, () => device),
    override(touchedWithin, () => true),
  ]);
  const budget = container.read(mascotAnimationBudgetProvider);
  const grants: LifeMode[] = [];
  // Each mascot is told again when another joins or leaves, so its entry holds the latest grant.
  const leave = Array.from({ length: count }, (_, index) =>
    budget.register((grant) => (grants[index] = grant)),
  );
  return { grants, leave };
}

test.each<readonly [DeviceClass, string]>([
  ['low', 'full blinkOnly blinkOnly off off off off'],
  ['standard', 'full full full blinkOnly blinkOnly blinkOnly off'],
])('seven mascots on a %s device are %s', (device, grants) => {
  expect(screenOf(device, 7).grants.join(' ')).toBe(grants);
});

test('when a mascot leaves, the next ones move up', () => {
  const { grants, leave } = screenOf('low', 4);
  leave[0]?.();
  // The second call finds nothing to delete. The other three stand at places 0 to 2, and place 1
  // is past the only full slot.
  leave[0]?.();
  expect(grants.slice(1)).toEqual(['full', 'blinkOnly', 'blinkOnly']);
});
