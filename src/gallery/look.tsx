import { useLayoutEffect, useMemo, useSyncExternalStore, type ReactNode } from 'react';

import { AppTheme } from '../core/design/app-theme';
import { NoticeHost } from '../core/design/overlay/notices';
import { AppPage } from '../core/design/theme/theme-scope';
import { palettePresets } from '../core/models/palettes';
import { useRouter } from '../core/router/context';
import { LanguageScope } from '../core/text/language';

/** What can be switched, each with its values; the first is the default. */
export const choices = {
  theme: ['system', 'light', 'dark'],
  palette: [...palettePresets.keys()],
  language: ['en', 'id'],
  text: ['1', '1.3', '1.5'],
  page: ['desk', 'classic'],
  words: ['standard', 'guided', 'lean'],
  motion: ['system', 'reduced', 'full'],
  contrast: ['system', 'high'],
} as const;

export type Look = { readonly [K in keyof typeof choices]: (typeof choices)[K][number] };

/** The look stands in the address, so that a link or a script can ask for it. */
export function useLook(): [Look, (change: Partial<Look>) => void] {
  const router = useRouter();
  const location = useSyncExternalStore(router.subscribe, () => router.location);
  const look = useMemo(() => lookOf(new URLSearchParams(location.split('?')[1])), [location]);
  const change = (part: Partial<Look>) =>
    router.go(`/?${new URLSearchParams({ ...look, ...part })}`);
  return [look, change];
}

const lookOf = (query: URLSearchParams) =>
  Object.fromEntries(
    Object.entries(choices).map(([name, values]) => {
      const asked = query.get(name);
      return [name, values.find((value) => value === asked) ?? values[0]];
    }),
  ) as Look;

export function GalleryLook({ children }: { children: ReactNode }) {
  const [look] = useLook();
  useLayoutEffect(() => {
    document.documentElement.style.fontSize = `${Number(look.text) * 16}px`;
    document.documentElement.lang = look.language;
  }, [look.text, look.language]);
  const appearance = {
    theme: look.theme,
    colorPreset: look.palette,
    customPalette: null,
    colorScheme: 'trio',
    contrast: look.contrast,
    motion: look.motion,
    copyDensity: look.words,
  } as const;
  return (
    <LanguageScope locale={look.language}>
      <AppTheme appearance={appearance}>
        <AppPage containerStyle={look.page}>{children}</AppPage>
        <NoticeHost />
      </AppTheme>
    </LanguageScope>
  );
}
