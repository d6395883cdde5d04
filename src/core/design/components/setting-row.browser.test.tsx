import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';

import '../base.css';
import { Button } from './button';
import { SettingRow, SettingRows, SettingValueText } from './setting-row';
import { Switch } from './switch';

const controls = {
  value: <SettingValueText text="System" />,
  switch: <Switch label="Sounds" value onChange={() => {}} />,
  button: <Button look="plain">Download</Button>,
};

test('rows are as high as their texts, and a control still takes a press over its whole height', async () => {
  const { getByRole, container } = await render(
    <SettingRows>
      {Object.entries(controls).map(([name, control]) => (
        <SettingRow
          key={name}
          name={name}
          title="Setting"
          description="What it does."
          control={control}
        />
      ))}
    </SettingRows>,
  );
  const rows = [...container.querySelectorAll('[data-setting]')];
  const [first, ...others] = rows.map((row) => Math.round(row.getBoundingClientRect().height));
  expect(others).toEqual([first, first]);
  const button = getByRole('button').element();
  const { left, top, bottom, height } = button.getBoundingClientRect();
  expect(height).toBeGreaterThanOrEqual(48);
  for (const y of [top + 1, bottom - 1]) {
    expect(button.contains(document.elementFromPoint(left + 20, y))).toBe(true);
  }
});
