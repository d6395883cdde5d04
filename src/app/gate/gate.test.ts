import { expect, test } from 'vitest';

import { readClientConfig } from '../../core/system/client-config';
import { decideAppGate } from './decide';
import { compareVersions, parseSemanticVersion } from './semantic-version';

test('versions come in the order of their meaning', () => {
  const ordered =
    '1.0.0-11 1.0.0-0xA 1.0.0-alpha 1.0.0-alpha.1 1.0.0-alpha.beta 1.0.0-beta 1.0.0-beta.2 1.0.0-beta.11 1.0.0-rc.1 1 1.9.9 v1.10+7 2'.split(
      ' ',
    );
  const versions = ordered.map(parseSemanticVersion);
  for (const [index, version] of versions.entries()) {
    const next = versions[index + 1];
    if (version && next)
      expect(compareVersions(version, next), `${version} ${next}`).toBeLessThan(0);
  }
  expect(['1.x', '1.2.3.4', '1.0-', '1.0-a..b', ''].map(parseSemanticVersion)).toEqual(
    Array(5).fill(null),
  );
});

test.each([
  [null, 1, 'configUnavailable, blocks: false'],
  [{ 'mobile.enabled': false }, 1, 'clientDisabled, blocks: true'],
  [{ 'mobile.minSupportedVersion': 45 }, 44, 'belowMinimum, blocks: true'],
  [{ 'mobile.minSupportedVersion': 45 }, 45, 'supported, blocks: false'],
  [{ 'mobile.minSupportedVersion': 45 }, 0, 'currentVersionUnreadable, blocks: false'],
  [{ 'mobile.minSupportedVersion': 0 }, 1, 'noMinimumConfigured, blocks: false'],
  [{ 'mobile.minSupportedVersion': 'V2.0.0+7' }, 1, 'belowMinimum, blocks: true'],
  [{ 'mobile.minSupportedVersion': '1.2.0-rc.1' }, 1, 'supported, blocks: false'],
  [{ 'mobile.minSupportedVersion': '1.x' }, 1, 'minimumUnreadable, blocks: false'],
  [{ 'mobile.minSupportedVersion': ' ' }, 1, 'noMinimumConfigured, blocks: false'],
  [{}, 1, 'noMinimumConfigured, blocks: false'],
])('%j with build %d: %s', (config, build, outcome) => {
  const requirement = decideAppGate(config && readClientConfig(config), build, '1.2.0');
  expect(`${requirement}`).toBe(`UpdateRequirement(${outcome})`);
});
