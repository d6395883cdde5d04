import { useEffect } from 'react';

import { cssColor, type Color } from './theme/color';
import { useTheme } from './theme/theme-scope';

/** Colours the system's bars like the page background. Where there are none, the browser's own. */
export function setSystemBarColor(color: Color): void {
  const there = document.querySelector<HTMLMetaElement>('meta[name="theme-color"]');
  const bar = there ?? document.createElement('meta');
  bar.name = 'theme-color';
  bar.content = cssColor(color);
  if (!there) document.head.append(bar);
}

/** For a page with colours of its own, while it is shown. */
export function useSystemBarColor(isShown: boolean): void {
  const tokens = useTheme();
  useEffect(() => {
    if (isShown) setSystemBarColor(tokens.colors.canvas);
  }, [isShown, tokens]);
}
