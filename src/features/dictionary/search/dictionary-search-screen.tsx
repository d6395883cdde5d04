import { useEffect, useState } from 'react';

import { IconButton } from '../../../core/design/components/button';
import { LevelFilterStrip } from '../../../core/design/components/level-filter';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { SearchField } from '../../../core/design/components/search-field';
import { keyboardIcon, menuBookIcon } from '../../../core/design/icons/catalogue';
import type { At } from '../../../core/router/places';
import { useNotifier } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { dictionarySearchProvider } from './dictionary-search';
import { KanaKeyboard } from './kana-keyboard';
import { SearchResultsArea } from './search-results-area';
import { SearchSuggestions } from './search-suggestions';

import styles from './search.module.css';

/** Finds words by kanji, kana, romaji or what they mean. A link may bring the first of them. */
export function DictionarySearchScreen({ query }: Partial<At>) {
  const asked = query?.get('q') ?? '';
  return <DictionarySearch key={asked} asked={asked} />;
}

function DictionarySearch({ asked }: { asked: string }) {
  const t = useText();
  const [{ level }, search] = useNotifier(dictionarySearchProvider);
  const [text, setText] = useState(asked);
  const [showKanaKeyboard, setShowKanaKeyboard] = useState(false);
  const type = (next: string) => {
    setText(next);
    search.setQuery(next);
  };
  const pick = (next: string) => {
    setText(next);
    search.searchNow(next);
  };
  // Also for nothing: a search of the page before may still be there.
  useEffect(() => search.searchNow(asked), [asked, search]);

  return (
    <div className={styles.screen}>
      <PageFrame width="wide">
        <PageHeader
          title={t('JLPT Dictionary', 'Kamus JLPT')}
          subtitle={t(
            'Search Japanese words by kanji, kana, romaji, or meaning.',
            'Cari kata bahasa Jepang berdasarkan kanji, kana, romaji, atau artinya.',
          )}
          caption="辞書"
          icon={menuBookIcon}
        />
        <SearchField
          hint={t('Kanji, kana, romaji, or meaning...', 'Kanji, kana, romaji, atau artinya...')}
          value={text}
          onChange={type}
          hasOwnKeyboard={showKanaKeyboard}
          trailing={
            <IconButton
              icon={keyboardIcon}
              size={20}
              aria-pressed={showKanaKeyboard}
              label={
                showKanaKeyboard
                  ? t('Hide the kana keyboard', 'Sembunyikan papan ketik kana')
                  : t('Show the kana keyboard', 'Tampilkan papan ketik kana')
              }
              onTap={() => setShowKanaKeyboard(!showKanaKeyboard)}
            />
          }
        />
        <SearchSuggestions />
        <LevelFilterStrip
          label={t('Filter by JLPT level', 'Saring menurut level JLPT')}
          level={level}
          showAll
          allSelected={level === null}
          onAll={() => search.setLevel(null)}
          onSelect={(one) => search.setLevel(one)}
        />
        <SearchResultsArea onPick={pick} />
        {showKanaKeyboard && (
          <KanaKeyboard
            onKey={(kana) => type(text + kana)}
            onDelete={() => text && type(Array.from(text).slice(0, -1).join(''))}
          />
        )}
      </PageFrame>
    </div>
  );
}
