import { useLayoutEffect } from 'react';

import type { UiLocale } from '../core/models/account';

/** Tells screen readers and the browser's own dialogs which language the page speaks. */
export function DocumentLanguage({ locale }: { locale: UiLocale }) {
  useLayoutEffect(() => {
    document.documentElement.lang = locale;
  }, [locale]);
  return null;
}
