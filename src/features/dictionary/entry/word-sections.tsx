import { LabelChip } from '../../../core/design/components/badges';
import { Card } from '../../../core/design/components/card';
import { Pressable } from '../../../core/design/components/pressable';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { SharedHero } from '../../../core/router/hero';
import { useText } from '../../../core/text/language';
import type { KanjiInfo } from '../data/kanji-info';
import type { RelatedWord, WordDetail } from '../data/word-detail';
import { EntrySection } from './entry-view';

import styles from './entry.module.css';

export function KanjiInWordSection({ kanji }: { kanji: readonly KanjiInfo[] }) {
  const t = useText();
  const router = useRouter();
  return (
    <EntrySection title={t('Kanji in this word', 'Kanji dalam kata ini')}>
      <div className={styles.kanjiCards}>
        {kanji.map(({ char, meanings, jlptLevel }) => (
          <Card key={char} onTap={() => void router.push(to('/dictionary/kanji/:char', { char }))}>
            <span className={styles.kanjiCard}>
              <SharedHero pair="kanjiGlyph" id={char}>
                <span lang="ja" className={styles.kanji}>
                  {char}
                </span>
              </SharedHero>
              <span className={styles.kanjiMeanings}>{meanings.slice(0, 3).join(', ')}</span>
              {jlptLevel && <LabelChip level={jlptLevel} />}
            </span>
          </Card>
        ))}
      </div>
    </EntrySection>
  );
}

export function RelatedWordsSection({ related }: { related: readonly RelatedWord[] }) {
  const t = useText();
  const router = useRouter();
  return (
    <EntrySection title={t('Related', 'Terkait')}>
      <div className={styles.related} lang="ja">
        {related.map(({ expression, wordId }) => {
          const key = `${expression} ${wordId}`;
          if (wordId === null) return <span key={key}>{expression}</span>;
          const open = () => void router.push(to('/dictionary/:id', { id: String(wordId) }));
          return (
            <Pressable key={key} feel="chip" onTap={open}>
              {expression}
            </Pressable>
          );
        })}
      </div>
    </EntrySection>
  );
}

/** How else it is written and read. */
export function ReadingsSection({ word: { altKanji, altKana, tags } }: { word: WordDetail }) {
  const t = useText();
  return (
    <EntrySection title={t('Readings', 'Bacaan')}>
      <dl className={styles.facts}>
        <DetailSection label={t('Kanji forms', 'Bentuk kanji')} values={altKanji} />
        <DetailSection label={t('Kana readings', 'Bacaan kana')} values={altKana} />
      </dl>
      {tags.length > 0 && <p className={styles.caption}>{tags.join(', ')}</p>}
    </EntrySection>
  );
}

/** A line of facts; nothing where there are none. */
function DetailSection({ label, values }: { label: string; values: readonly string[] }) {
  if (values.length === 0) return null;
  return (
    <div>
      <dt>{label}</dt>
      <dd lang="ja">{values.join(', ')}</dd>
    </div>
  );
}
