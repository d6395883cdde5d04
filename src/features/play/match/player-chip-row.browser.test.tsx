import '../../../core/design/base.css';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { page } from 'vitest/browser';

import { readMatchPlayer } from '../live/wire';
import { PlayerChipRow } from './player-chip-row';

const names = [
  'Dewi',
  'Muhammad Rizky Ramadhan',
  'Rina',
  'Sari Anggraini',
  'Kenji Watanabe',
  'Made',
];

test('six players have room for their names on a narrow phone', async () => {
  const players = names.map((displayName, id) => readMatchPlayer({ userId: `${id}`, displayName }));
  await render(
    <div style={{ width: 288 }}>
      <PlayerChipRow players={players} accountId="0" />
    </div>,
  );
  const short = page.getByText('Rina').element().getBoundingClientRect();
  const long = page
    .getByText(/^Muhammad/)
    .element()
    .getBoundingClientRect();
  expect(long.width).toBeGreaterThan(80);
  expect(long.height).toBe(short.height);
  expect(long.right).toBeLessThan(short.left);
});
