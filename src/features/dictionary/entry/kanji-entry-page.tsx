import { PagedListView } from '../../../core/data/status/paged-list-view';
import { LabelChip, Pill } from '../../../core/design/components/badges';
import { Button } from '../../../core/design/components/button';
import { SkeletonBlock, SkeletonShimmer } from '../../../core/design/components/skeleton';
import { EmptyStateView } from '../../../core/design/components/states';
import { editIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { SharedHero } from '../../../core/router/hero';
import { formatCount } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import type { KanjiInfo } from '../data/kanji-info';
import { DictionaryResultRow } from '../dictionary-result-row';
import { EntrySection, EntryView, useEntryLink } from './entry-view';
import { kanjiControllerProvider, kanjiWordsProvider } from './kanji-controller';
import { DetailSection } from './word-sections';

import styles from './entry.module.css';

/** One kanji: its facts, how it is read, and the words that use it. */
export const KanjiEntryPage = ({ params: { char } }: { params: { readonly char: string } }) => (
  <EntryView of={kanjiControllerProvider(char)} skeleton={<KanjiPlaceholder />}>
    {({ kanji }) => (
      <>
        <KanjiFacts kanji={kanji} />
        <WordsWithKanji char={char} />
      </>
    )}
  </EntryView>
);

function KanjiFacts({ kanji }: { kanji: KanjiInfo }) {
  const t = useText();
  const locale = useUiLocale();
  const router = useRouter();
  const { char, strokes, grade, freqRank, jlptLevel } = kanji;
  return (
    <>
      <h1 tabIndex={-1} lang="ja" className={styles.glyph}>
        <SharedHero pair="kanjiGlyph" id={char}>
          <span>{char}</span>
        </SharedHero>
      </h1>
      <div className={styles.chips}>
        <Pill tone="muted">{t(`${strokes} strokes`, `${strokes} goresan`)}</Pill>
        {grade !== null && <Pill tone="muted">{t(`Grade ${grade}`, `Kelas ${grade}`)}</Pill>}
        {freqRank !== null && (
          <Pill tone="muted">{`${t('Freq', 'Frek')} #${formatCount(freqRank, locale)}`}</Pill>
        )}
        {jlptLevel && <LabelChip level={jlptLevel} size="medium" />}
      </div>
      <dl className={styles.facts}>
        <DetailSection label={t('Meanings', 'Arti')} values={kanji.meanings} />
        <DetailSection label="On'yomi" values={kanji.onYomi} isJapanese />
        <DetailSection label="Kun'yomi" values={kanji.kunYomi} isJapanese />
        <DetailSection label={t('Radicals', 'Radikal')} values={kanji.radicals} isJapanese />
      </dl>
      <div>
        <Button
          look="tonal"
          icon={editIcon}
          onTap={() => void router.push(to('/draw/practice', {}, { chars: char }))}
        >
          {t('Practice writing', 'Latihan menulis')}
        </Button>
      </div>
    </>
  );
}

function WordsWithKanji({ char }: { char: string }) {
  const t = useText();
  const openEntry = useEntryLink();
  return (
    <EntrySection title={t(`Words with ${char}`, `Kata dengan ${char}`)}>
      <PagedListView
        of={kanjiWordsProvider(char)}
        skeleton={null}
        empty={
          <EmptyStateView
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
              onOpen={() => openEntry(to('/dictionary/:id', { id: String(word.id) }))}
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
      <SkeletonBlock height={120} width={120} radius={16} />
      <SkeletonBlock height={90} radius={16} />
      <SkeletonBlock height={78} radius={16} />
    </div>
  </SkeletonShimmer>
);
