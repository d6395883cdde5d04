import { expect, test } from 'vitest';

import { greetingAt } from './time-of-day';

test('each hour has its greeting', () => {
  const hours = Array.from({ length: 24 }, (_, hour) => greetingAt(hour).words);
  const changes = hours.flatMap((words, hour) =>
    words === hours.at(hour - 1) ? [] : [`${hour} ${words}`],
  );
  expect(changes).toEqual(['5 おはよう', '11 こんにちは', '17 こんばんは', '22 おやすみ']);
});
