import { createContext, useContext, type ReactNode } from 'react';

/** The interface speaks English or Indonesian and nothing else. */
export type UiLocale = 'en' | 'id';

/** A text of the interface in both languages; which one is shown is decided when it is drawn. */
export interface Both {
  readonly en: string;
  readonly id: string;
}
export const both = (en: string, id: string): Both => ({ en, id });

const Language = createContext<UiLocale>('en');

export function LanguageScope({ locale, children }: { locale: UiLocale; children: ReactNode }) {
  return <Language value={locale}>{children}</Language>;
}
export const useUiLocale = (): UiLocale => useContext(Language);

/** `const t = useText()`, then `t('Sign in', 'Masuk')`, or `t(copy.title)` for a text made elsewhere. */
export function useText(): typeof pick {
  const locale = useUiLocale();
  function pick(text: Both): string;
  function pick(en: string, id: string): string;
  function pick(text: Both | string, id = ''): string {
    if (typeof text !== 'string') return text[locale];
    return locale === 'id' ? id : text;
  }
  return pick;
}
