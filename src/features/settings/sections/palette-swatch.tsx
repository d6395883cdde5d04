import { useMemo } from 'react';

import { cssColor } from '../../../core/design/theme/color';
import { useTheme } from '../../../core/design/theme/theme-scope';
import { buildThemeTokens, type ThemeTokens } from '../../../core/design/theme/tokens';
import type { PalettePreset } from '../../../core/models/palettes';

import styles from './palette-swatch.module.css';

/** The colours that a palette gives in the mode, contrast and scheme now in force. */
export function usePaletteTokens(palette: PalettePreset): ThemeTokens {
  const { mode, highContrast, scheme } = useTheme();
  return useMemo(
    () => buildThemeTokens(palette, mode, { highContrast, scheme }),
    [palette, mode, highContrast, scheme],
  );
}

export function PaletteSwatch({ palette }: { palette: PalettePreset }) {
  const { base, accent, spark, line } = usePaletteTokens(palette).colors;
  return (
    <span className={styles.swatch} aria-hidden>
      {[base, accent, spark].map((color, index) => (
        <span key={index} style={{ background: cssColor(color), borderColor: cssColor(line) }} />
      ))}
    </span>
  );
}
