import { expect, test } from 'vitest';

import { resolveAppEnv } from './environment';

test.each([
  ['dev', '', 'http://10.0.2.2:4000'],
  ['dev', '  ', 'http://10.0.2.2:4000'],
  ['dev', 'http://localhost:4000/', 'http://localhost:4000'],
  ['prod', 'HTTPS://api.example.org:8443/api//', 'https://api.example.org:8443/api'],
  ['prod', 'https://user:secret@api.example.org', 'https://api.example.org'],
])('%s with "%s" talks to %s', (flavor, apiBaseUrl, expected) => {
  expect(`${resolveAppEnv({ flavor, apiBaseUrl })}`).toBe(`AppEnv(${flavor}, ${expected})`);
});

test.each([
  ['Dev', '', 'Unknown FLAVOR "Dev". Expected one of dev, staging, prod.'],
  ['staging', ' ', 'No API_BASE_URL for flavor staging and no default to fall back on.'],
  ['dev', 'ftp://a.b', '"ftp://a.b" must use http or https, got "ftp".'],
  ['dev', 'api.example.org', 'must use http or https, got "".'],
  ['dev', 'https://', '"https://" has no host.'],
  ['dev', 'https:api', 'has no host.'],
  ['dev', 'https://a.b?', 'must be a bare origin, without a query or fragment.'],
  ['dev', 'https://a.b/#x', 'must be a bare origin'],
  ['dev', 'https://a b', 'is not a URL.'],
  ['prod', 'http://a.b', 'is cleartext http and flavor prod does not permit it.'],
])('%s with "%s" is refused', (flavor, apiBaseUrl, message) => {
  expect(() => resolveAppEnv({ flavor, apiBaseUrl })).toThrow(message);
});
