import { useChosenLevel } from '../../../core/account/chosen-level';
import { LabelChip } from '../../../core/design/components/badges';
import { Card } from '../../../core/design/components/card';
import { FilterPill } from '../../../core/design/components/level-filter';
import { ProgressBar } from '../../../core/design/components/progress-bar';
import { Seal } from '../../../core/design/components/seal';
import { translateIcon } from '../../../core/design/icons/catalogue';
import { StaggeredItem } from '../../../core/design/motion/staggered-column';
import { withTexts } from '../../../core/models/jlpt-level';
import { to } from '../../../core/places';
import { TextShelf } from '../../../core/practice/text/text-shelf';
import { useRouter } from '../../../core/router/context';
import { useNotifier } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import { BestSoFar } from '../best-so-far';
import { translateSourceLangControllerProvider } from '../data/source-lang';
import type { TranslationPassageSummary } from '../data/translation';
import { translateShelf } from '../data/translation-repository';

import styles from './shelf.module.css';

export function TranslateShelfScreen() {
  const t = useText();
  const router = useRouter();
  const [level, selectShelfLevel] = useChosenLevel(withTexts);
  return (
    <TextShelf
      header={{
        title: t('Translation practice', 'Latihan terjemahan'),
        subtitle: t(
          'Translate short Indonesian or English passages into Japanese, then see which words match a reference.',
          'Terjemahkan teks pendek berbahasa Indonesia atau Inggris ke bahasa Jepang, lalu lihat kata mana yang cocok dengan referensi.',
        ),
        caption: '訳',
        icon: translateIcon,
      }}
      level={level}
      onLevel={selectShelfLevel}
      choices={<SourceLanguagePicker />}
      texts={translateShelf(level)}
      label={t('Translation passages', 'Daftar teks terjemahan')}
      className={styles.shelf}
      height={124}
      empty={{
        title: t('No passages here yet', 'Belum ada teks di sini'),
        body: t('Try another level or source language.', 'Coba level atau bahasa sumber lain.'),
      }}
    >
      {(passage, index) => (
        <StaggeredItem index={index}>
          <TranslatePassageTile
            passage={passage}
            onOpen={() => router.go(to('/translate/:id', { id: passage.id }))}
          />
        </StaggeredItem>
      )}
    </TextShelf>
  );
}

const languages = [
  { value: 'id', label: both('Indonesian', 'Indonesia') },
  { value: 'en', label: both('English', 'Inggris') },
] as const;

function SourceLanguagePicker() {
  const t = useText();
  const [lang, languageChoice] = useNotifier(translateSourceLangControllerProvider);
  const title = t('Source language', 'Bahasa sumber');
  return (
    <fieldset className={styles.languages} aria-label={title}>
      <span aria-hidden="true">{title}</span>
      {languages.map(({ value, label }) => (
        <FilterPill
          key={value}
          label={t(label)}
          selected={value === lang}
          onTap={() => languageChoice.selectSourceLang(value)}
        />
      ))}
    </fieldset>
  );
}

function TranslatePassageTile({
  passage,
  onOpen,
}: {
  passage: TranslationPassageSummary;
  onOpen: () => void;
}) {
  const t = useText();
  const { title, level, preview, bestScore, attemptCount } = passage;
  return (
    <Card onTap={onOpen}>
      <span className={styles.tile}>
        <span className={styles.head}>
          <span className={styles.title}>{title}</span>
          {(bestScore ?? 0) >= 0.9 ? (
            <Seal glyph="済" tone="ok" caption={t('Mastered', 'Dikuasai')} />
          ) : (
            <LabelChip level={level} />
          )}
        </span>
        {preview && <span className={styles.preview}>{preview}</span>}
        {bestScore !== null && attemptCount ? (
          <>
            <BestSoFar of={passage} />
            <ProgressBar value={bestScore} />
          </>
        ) : (
          <span className={styles.untried}>{t('Not attempted', 'Belum dicoba')}</span>
        )}
      </span>
    </Card>
  );
}
