import { useDeferredValue, useEffect, useRef, useState } from 'react';

import { ListRow } from '../../../core/design/components/card';
import { OverlineLabel } from '../../../core/design/components/overline-label';
import { SearchField } from '../../../core/design/components/search-field';
import { articleIcon, helpIcon, translateIcon } from '../../../core/design/icons/catalogue';
import { useText, useUiLocale } from '../../../core/text/language';
import { articlePath } from '../article-catalogue';
import { useHelpText } from '../help-text';
import { HelpTopicRows } from '../topics/help-rows';
import { guideSearchIndexFor, type GuideSearchEntry } from './guide-index';
import { searchGuide } from './search-guide';

import styles from './guide-search.module.css';

const icons = { article: articleIcon, faq: helpIcon, glossary: translateIcon };

const pathOf = ({ kind, article }: GuideSearchEntry): string =>
  article ? articlePath(article) : `/help/${kind}`;

export function GuideSearchSheet({ onChoose }: { onChoose: (path: string) => void }) {
  const h = useHelpText();
  const locale = useUiLocale();
  const field = useRef<HTMLDivElement>(null);
  const [text, setText] = useState('');
  // What is typed is shown first, and the results follow when there is time.
  const query = useDeferredValue(text.trim());
  const hits = query ? searchGuide(guideSearchIndexFor(locale), query) : [];
  useEffect(() => field.current?.querySelector('input')?.focus(), []);
  return (
    <div className={styles.search}>
      <div ref={field} className={styles.field}>
        <SearchField hint={h('Common.searchPlaceholder')} value={text} onChange={setText} />
      </div>
      <div className={styles.results}>
        {hits.map((hit) => (
          <ListRow
            key={`${hit.kind} ${hit.id}`}
            icon={icons[hit.kind]}
            title={hit.title}
            caption={<span className={styles.summary}>{hit.summary}</span>}
            onTap={() => onChoose(pathOf(hit))}
          />
        ))}
        {hits.length === 0 && <NothingFound query={query} onChoose={onChoose} />}
      </div>
    </div>
  );
}

function NothingFound({ query, onChoose }: { query: string; onChoose: (path: string) => void }) {
  const t = useText();
  const h = useHelpText();
  return (
    <>
      {query && (
        <output className={styles.none}>
          {t(
            `No results for "${query}". Try another word.`,
            `Tidak ada hasil untuk "${query}". Coba kata lain.`,
          )}
        </output>
      )}
      <OverlineLabel text={h('Home.chooseTopic')} />
      <HelpTopicRows onOpen={onChoose} />
    </>
  );
}
