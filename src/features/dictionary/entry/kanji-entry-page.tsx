import { PagedListView } from '../../../core/data/status/paged-list-view';
import { SkeletonBlock, SkeletonShimmer } from '../../../core/design/components/skeleton';
import { EmptyStateView } from '../../../core/design/components/states';
import { searchOffIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useText } from '../../../core/text/language';
import { DictionaryResultRow } from '../dictionary-result-row';
import { EntrySection, EntryView } from './entry-view';
import { kanjiControllerProvider, kanjiWordsProvider } from './kanji-controller';
import { KanjiHeaderCard } from './kanji-header-card';

import styles from './entry.module.css';

/** One kanji: its facts, how it is read, and the words that use it. */
export const KanjiEntryPage = ({ params: { char } }: { params: { readonly char: string } }) => (
  <EntryView of={kanjiControllerProvider(char)} skeleton={<KanjiPlaceholder />}>
    {({ kanji }) => (
      <>
        <KanjiHeaderCard kanji={kanji} />
        <WordsWithKanji char={char} />
      </>
    )}
  </EntryView>
);

function WordsWithKanji({ char }: { char: string }) {
  const t = useText();
  const router = useRouter();
  return (
    <EntrySection title={t(`Words with ${char}`, `Kata dengan ${char}`)}>
      <PagedListView
        of={kanjiWordsProvider(char)}
        skeleton={null}
        empty={
          <EmptyStateView
            icon={searchOffIcon}
            watermark={char}
            title={t(
              'No dictionary words use this kanji',
              'Kamus belum punya kata dengan kanji ini',
            )}
          />
        }
      >
        {(words) =>
          words.map((word) => (
            <DictionaryResultRow
              key={word.id}
              word={word}
              onOpen={() => void router.push(to('/dictionary/:id', { id: String(word.id) }))}
            />
          ))
        }
      </PagedListView>
    </EntrySection>
  );
}

const KanjiPlaceholder = () => (
  <SkeletonShimmer>
    <div className={styles.placeholder}>
      <SkeletonBlock height={560} radius={16} />
    </div>
  </SkeletonShimmer>
);
