import { searchIcon, translateIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useNotifier } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { ActionRow } from './action-row';
import { dictionarySearchProvider } from './dictionary-search';

import styles from './search.module.css';

/** Other ways to what the learner may mean. Their place is kept while they type. */
export function SearchSuggestions() {
  const t = useText();
  const router = useRouter();
  const [{ query }, search] = useNotifier(dictionarySearchProvider);
  const { kanaHint, kanjiChips } = query;
  if (query.isEmpty) return null;
  return (
    <div className={styles.suggestions}>
      {kanaHint !== null && (
        <ActionRow
          icon={searchIcon}
          text={kanaHint}
          isJapanese
          label={t(`Search as ${kanaHint}`, `Cari sebagai ${kanaHint}`)}
          onTap={() => search.useKanaHint()}
        />
      )}
      {kanjiChips.map((char) => (
        <ActionRow
          key={char}
          icon={translateIcon}
          text={char}
          isJapanese
          label={`Kanji: ${char}`}
          onTap={() => router.go(to('/dictionary/kanji/:char', { char }))}
        />
      ))}
    </div>
  );
}
