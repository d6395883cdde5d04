import { expect, test } from 'vitest';

import { connectionLabelOf, networkClassOf } from './connectivity';
import { DeviceCapabilities, deviceClassOf } from './device-class';

test.each([
  [0, 2, false, 'standard'],
  [3072, 8, false, 'low'],
  [4096, 4, false, 'low'],
  [4096, 0, false, 'standard'],
  [6144, 8, false, 'high'],
  [12_000, 8, true, 'low'],
])('%d MB with %d processors (short of memory: %s) is %s', (ram, cores, lowRam, expected) => {
  expect(deviceClassOf(new DeviceCapabilities({ ram, cores, sdk: 0, lowRam }))).toBe(expected);
});

test.each([
  ['unknown', 'wifi', 'wifi'],
  ['ethernet', 'wifi', 'wifi'],
  ['cellular', 'cellular', 'mobile'],
  ['bluetooth', 'cellular', 'other'],
  ['none', 'none', 'none'],
] as const)('a connection by %s counts as %s, and as %s for the server', (type, network, label) => {
  expect([networkClassOf(type), connectionLabelOf(type)]).toEqual([network, label]);
});
