import { createContext, useContext, useMemo, type CSSProperties, type ReactNode } from 'react';

import type { ContainerStyle } from '../../models/design';
import { defaultPalette, type PalettePreset } from '../../models/palettes';
import { cssColor } from './color';
import { buildThemeTokens, type ThemeTokens } from './tokens';

const Theme = createContext<ThemeTokens>(buildThemeTokens(defaultPalette, 'light'));

/**
 * The colours as numbers, for painters. Everything else takes them from the styles, as
 * `var(--inkMuted)`, and so changes its palette without being drawn again.
 */
export const useTheme = (): ThemeTokens => useContext(Theme);

/** Gives its colours to everything inside, as custom properties and through `useTheme`. */
export function ThemeScope({
  tokens,
  className,
  children,
}: {
  tokens: ThemeTokens;
  className?: string;
  children: ReactNode;
}) {
  const style = useMemo(() => themeStyle(tokens), [tokens]);
  return (
    <Theme value={tokens}>
      <div
        className={className ? `theme ${className}` : 'theme'}
        data-mode={tokens.mode}
        data-lined={hasLinedCards(tokens) || undefined}
        style={style}
      >
        {children}
      </div>
    </Theme>
  );
}

/** A page in another container style, or in the palette of its section. */
export function AppPage({
  containerStyle,
  palette = null,
  className,
  children,
}: {
  containerStyle: ContainerStyle;
  palette?: PalettePreset | null;
  className?: string;
  children: ReactNode;
}) {
  const around = useTheme();
  const tokens = useMemo(() => {
    const preset = palette ?? around.preset;
    const isSame = containerStyle === around.containerStyle && preset.id === around.preset.id;
    return isSame ? around : buildThemeTokens(preset, around.mode, { ...around, containerStyle });
  }, [around, containerStyle, palette]);
  return (
    <ThemeScope tokens={tokens} {...(className && { className })}>
      {children}
    </ThemeScope>
  );
}

/** Cards that shadows alone do not part from their ground get a line round them. */
const hasLinedCards = ({ containerStyle, highContrast }: ThemeTokens) =>
  containerStyle === 'classic' || highContrast;

export function themeStyle({ colors, mode }: ThemeTokens): CSSProperties {
  const properties = Object.entries(colors).map(([name, color]) => [`--${name}`, cssColor(color)]);
  return { colorScheme: mode, ...Object.fromEntries(properties) };
}
