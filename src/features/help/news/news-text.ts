import { useUiLocale } from '../../../core/text/language';
import texts from '../content/news-texts.json';
import { keyMapOf, textIn } from '../help-text-lookup';

const newsKeyMap = keyMapOf(texts);

/** The texts of the news by their keys below "Help.WhatsNew.". */
export function useNewsText(): (key: string) => string {
  const locale = useUiLocale();
  return (key) => textIn(newsKeyMap, locale, `Help.WhatsNew.${key}`);
}
