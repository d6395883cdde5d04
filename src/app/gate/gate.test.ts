import { expect, test } from 'vitest';

import { compareVersions, parseSemanticVersion } from '../../core/models/semantic-version';
import { parseJson } from '../../core/records/json/parse';
import { clientConfigHash, readClientConfig } from '../client-config';
import { readSystemStatus } from '../system-status';
import { decideAppGate } from './decide';

test('versions come in the order of their meaning', () => {
  const ordered =
    '1.0.0-alpha 1.0.0-alpha.1 1.0.0-alpha.beta 1.0.0-beta 1.0.0-beta.2 1.0.0-beta.11 1.0.0-rc.1 1 1.9.9 v1.10+7 2'.split(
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

test('the configuration clamps, and takes only whole numbers', () => {
  const interval = (text: string) =>
    readClientConfig(parseJson(`{"client.maintenance.pollIntervalMs": ${text}}`))[
      'client.maintenance.pollIntervalMs'
    ];
  expect(['1000', '900000', '60000.0', '"20000"'].map(interval)).toEqual([
    15_000, 600_000, 60_000, 60_000,
  ]);
});

test('the hash knows contents, not spelling', () => {
  const [one, other] = [
    '{"b":[1,{"y":null,"x":"é"}],"a":true}',
    '{ "a": true, "b": [1, {"x":"é","y":null}] }',
  ];
  expect(clientConfigHash(JSON.parse(one))).toBe(clientConfigHash(JSON.parse(other)));
  expect(clientConfigHash({})).toBe('bf21a9e8fbc5a3846fb05b4fa0859e0917b2202f');
});

test('the status keeps what reads and says what does not', () => {
  const maintenance = { enabled: 'true', message: 'Soon' };
  const serverTime = '2026-01-01T00:00:00Z';
  const banners = [{ id: '' }, 7, { id: 'b1', link: '' }];
  const status = readSystemStatus({ maintenance, serverTime, banners });
  expect(status.maintenance.active).toBe(false);
  expect(`${status.maintenance.message}`).toBe('LocalizedText(en: Soon, id: Soon)');
  expect(status.banners.map(({ id, link }) => [id, link])).toEqual([['b1', null]]);
  expect(() => readSystemStatus({ maintenance })).toThrow('Missing "serverTime".');
  expect(() => readSystemStatus({ maintenance, serverTime: 'May' })).toThrow(
    'is not a timestamp: May',
  );
  expect(() => readSystemStatus([])).toThrow('Expected an object, got a list.');
});
