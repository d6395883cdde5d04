import { SkeletonBlock, SkeletonShimmer } from '../../../core/design/components/skeleton';
import { useText } from '../../../core/text/language';
import type { WordDetail } from '../data/word-detail';
import { EntryView } from './entry-view';
import { ExampleSentencesSection } from './example-sentences-section';
import { MeaningsSection } from './meanings-section';
import { wordDetailControllerProvider } from './word-detail-controller';
import { WordHeaderCard } from './word-header-card';
import { KanjiInWordSection, ReadingsSection, RelatedWordsSection } from './word-sections';

import styles from './entry.module.css';

/** All that the dictionary says of a word. */
export const WordEntryPage = ({ id }: { id: number }) => (
  <EntryView of={wordDetailControllerProvider(id)} skeleton={<EntryPlaceholder />}>
    {(word) => <WordEntryBody word={word} />}
  </EntryView>
);

const WordEntryBody = ({ word }: { word: WordDetail }) => (
  <>
    <WordHeaderCard word={word} />
    <MeaningsSection word={word} />
    {word.kanji.length > 0 && <KanjiInWordSection kanji={word.kanji} />}
    {word.related.length > 0 && <RelatedWordsSection related={word.related} />}
    {word.altKanji.length + word.altKana.length > 0 && <ReadingsSection word={word} />}
    <ExampleSentencesSection word={word} />
  </>
);

function EntryPlaceholder() {
  const t = useText();
  return (
    <output aria-label={t('Loading this entry', 'Memuat entri ini')}>
      <SkeletonShimmer>
        <div className={styles.placeholder}>
          <SkeletonBlock height={216} radius={16} />
          <SkeletonBlock height={24} width={120} radius={8} />
          <SkeletonBlock height={96} radius={16} />
          <SkeletonBlock height={96} radius={16} />
        </div>
      </SkeletonShimmer>
    </output>
  );
}
