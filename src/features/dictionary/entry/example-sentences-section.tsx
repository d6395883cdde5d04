import { IconButton } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { JpText } from '../../../core/design/components/jp-text';
import { chevronLeftIcon, chevronRightIcon } from '../../../core/design/icons/catalogue';
import { useIsBusy } from '../../../core/design/overlay/command';
import { useScope } from '../../../core/state/react';
import { useText, useUiLocale } from '../../../core/text/language';
import type { WordDetail } from '../data/word-detail';
import { EntrySection } from './entry-view';
import { turningExamples, wordDetailControllerProvider } from './word-detail-controller';

import styles from './entry.module.css';

/** The word at work. */
export function ExampleSentencesSection({ word }: { word: WordDetail }) {
  const t = useText();
  const locale = useUiLocale();
  const { items, pageCount } = word.examples;
  return (
    <EntrySection title={t('Example sentences', 'Contoh kalimat')}>
      {items.length === 0 && (
        <p className={styles.others}>
          {t('No example sentences for this word yet.', 'Belum ada contoh kalimat untuk kata ini.')}
        </p>
      )}
      {items.map(({ id, japanese, english, indonesian, tokens }) => (
        <Card key={id}>
          <JpText slot="carrier" text={japanese} segments={tokens} level={word.jlptLevel} />
          <p className={styles.translation} lang={indonesian ? locale : 'en'}>
            {(locale === 'id' && indonesian) || english}
          </p>
        </Card>
      ))}
      {pageCount > 1 && <ExamplePager word={word} />}
    </EntrySection>
  );
}

function ExamplePager({ word: { id, examples } }: { word: WordDetail }) {
  const t = useText();
  const scope = useScope();
  const isTurning = useIsBusy(turningExamples(id));
  const { page, pageCount } = examples;
  const turnTo = (next: number) => () =>
    void scope.control(wordDetailControllerProvider(id)).showExamplesPage(next);
  return (
    <div className={styles.pager}>
      <IconButton
        icon={chevronLeftIcon}
        label={t('Previous', 'Sebelumnya')}
        disabled={isTurning || page < 2}
        onTap={turnTo(page - 1)}
      />
      <span>{`${page} / ${pageCount}`}</span>
      <IconButton
        icon={chevronRightIcon}
        label={t('Next', 'Lanjut')}
        disabled={isTurning || page >= pageCount}
        onTap={turnTo(page + 1)}
      />
    </div>
  );
}
