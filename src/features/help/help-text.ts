import type { UiLocale } from '../../core/models/account';
import { useUiLocale } from '../../core/text/language';
import texts from './content/texts.json';
import { keyMapOf, textIn } from './help-text-lookup';

/** Every text of the help centre, apart from the news and the legal pages, which few open. */
export const helpKeyMap = keyMapOf(texts);

export const helpText = (locale: UiLocale, key: string): string => textIn(helpKeyMap, locale, key);

/** `field` is "title", "summary" or "body.p1". */
export const helpArticleText = (locale: UiLocale, slug: string, field: string): string =>
  helpText(locale, `Help.${slug}.${field}`);

/** `const h = useHelpText()`, then `h('Home.title')`. */
export function useHelpText(): (key: string) => string {
  const locale = useUiLocale();
  return (key) => helpText(locale, `Help.${key}`);
}
