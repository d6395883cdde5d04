import { createContext, useContext, type ReactNode } from 'react';

import type { UiLocale } from '../models/account';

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

type Choose = (text: Both | string, id?: string) => string;

const choosers: Readonly<Record<UiLocale, Choose>> = {
  en: (text) => (typeof text === 'string' ? text : text.en),
  id: (text, id = '') => (typeof text === 'string' ? id : text.id),
};

/** `const t = useText()`, then `t('Sign in', 'Masuk')`, or `t(copy.title)` for a text made elsewhere. */
export const useText = (): Choose => choosers[useUiLocale()];
