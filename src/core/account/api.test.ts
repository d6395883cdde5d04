import { expect, test } from 'vitest';

import { apiClientProvider } from './api';
import { localeControllerProvider } from './locale';
import { TestDevice } from './test-device';

test('after a change of the language nothing is answered in the old one', async () => {
  const { container } = await new TestDevice().open();
  const client = container.read(apiClientProvider);
  const read = (data: unknown) => JSON.stringify(data);
  const search = () => client.getCached('/api/dictionary/search', read, { q: '猫' });
  expect(`${await search()}`).toContain('"cat"');
  container.control(localeControllerProvider).setUiLocale('id');
  expect(`${await search()}`).toContain('"kucing"');
});
