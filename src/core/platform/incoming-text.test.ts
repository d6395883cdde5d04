import { expect, test } from 'vitest';

import {
  browserTextLine,
  PlatformIncomingTextService,
  readIncomingText,
  sharePath,
} from './incoming-text';

test.each([
  [{ text: ' 猫 ', source: 'selection' }, 'IncomingText(selection, 1 chars)'],
  [{ text: '猫', source: 'Selection' }, 'IncomingText(share, 1 chars)'],
  [{ text: 'あ'.repeat(5000) }, 'IncomingText(share, 4000 chars)'],
  [{ text: `あ${'𠮷'.repeat(2000)}` }, 'IncomingText(share, 3999 chars)'],
  [{ text: ' \n ' }, 'null'],
  [{ text: 7 }, 'null'],
  ['猫', 'null'],
])('%j is read as %s', (message, expected) =>
  expect(String(readIncomingText(message))).toBe(expected),
);

const service = (path: string) =>
  new PlatformIncomingTextService(browserTextLine(new URL(path, 'https://app.test')));

test('the text that has started the application is taken once', async () => {
  const shared = service(`${sharePath}?title=&text=${encodeURIComponent('猫がいる')}`);
  expect(await shared.takeInitialText()).toMatchObject({ text: '猫がいる', source: 'share' });
  expect(await shared.takeInitialText()).toBeNull();
  expect(await service('/dictionary?text=猫').takeInitialText()).toBeNull();
});

test.each([
  ['"猫がいる"\n https://a.test/b#:~:text=%E7%8C%AB', '"猫がいる"'],
  ['猫 http://a.test 犬', '猫 犬'],
  ['https://a.test/', 'https://a.test/'],
])('of %j the words are looked up', (text, expected) =>
  expect(readIncomingText({ text })?.text).toBe(expected),
);

test('a system that fails has no text', async () => {
  const line = { initial: () => Promise.reject(new Error('gone')), listen: () => () => {} };
  expect(await new PlatformIncomingTextService(line).takeInitialText()).toBeNull();
});
