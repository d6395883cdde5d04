import { useEffect } from 'react';

import { cssColor } from './theme/color';
import { useTheme } from './theme/theme-scope';
import type { ThemeTokens } from './theme/tokens';

/** Colours the system's bars like the page background. Where there are none, the browser's own. */
export function colorSystemBars({ colors, mode }: ThemeTokens): void {
  const color = cssColor(colors.canvas);
  globalThis.phone?.colorBars(color, mode === 'dark');
  const there = document.querySelector<HTMLMetaElement>('meta[name="theme-color"]');
  const bar = there ?? document.createElement('meta');
  bar.name = 'theme-color';
  bar.content = color;
  if (!there) document.head.append(bar);
}

/** For a page with colours of its own, while it is shown. */
export function useSystemBarColor(isShown: boolean): void {
  const tokens = useTheme();
  useEffect(() => {
    if (isShown) colorSystemBars(tokens);
  }, [isShown, tokens]);
}
