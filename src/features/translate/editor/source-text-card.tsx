/*
 * Shows the passage to be translated, in full or folded to its first paragraph, and offers a
 * compact button for the same fold. The hook owns the fold; the screen calls it once and hands the
 * result to card and button, which keeps the two in step. Calling it in each of them would give
 * two separate folds.
 */
import { useState } from 'react';

import { IconButton } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { CardHeader } from '../../../core/design/components/card-header';
import { articleFillIcon, articleIcon } from '../../../core/design/icons/catalogue';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { useKeyboardOpen } from '../../../core/platform/keyboard';
import { both, useText } from '../../../core/text/language';
import type { TranslationPassage } from '../data/translation';
import { FoldButton } from './fold-button';

import styles from './editor.module.css';

interface SourceText {
  readonly isShown: boolean;
  readonly toggle: () => void;
  readonly isKeyboardOpen: boolean;
}

/** Folded while the keyboard takes its room, until the learner chooses. */
export function useSourceText(): SourceText {
  const isKeyboardOpen = useKeyboardOpen();
  // Null until the learner has chosen; after that the choice outranks the keyboard.
  const [chosen, show] = useState<boolean | null>(null);
  // A chosen false has to hold, hence ?? and not ||: with the keyboard closed, false || true would
  // unfold the text again.
  const isShown = chosen ?? !isKeyboardOpen;
  // Turns round what is on screen, not the last choice. With the keyboard open and nothing chosen
  // the text is folded, so the first tap stores true, and the text stays open whatever the
  // keyboard does next.
  return { isShown, toggle: () => show(!isShown), isKeyboardOpen };
}

/** What is to be translated. Folded it leaves room for the keyboard. */
export function SourceTextCard({
  passage,
  source,
}: {
  passage: TranslationPassage;
  source: SourceText;
}) {
  const t = useText();
  const { title, level, sourceLang, sourceParagraphs } = passage;
  // Goes by the passage's own language, not the one currently chosen. There are just two values,
  // so whatever is not 'id' is English.
  const language = sourceLang === 'id' ? t('Indonesian', 'Indonesia') : t('English', 'Inggris');
  return (
    <Card look="quiet">
      <CardHeader
        title={t('Source text', 'Teks sumber')}
        caption="原文"
        trailing={`${language} / ${JlptLevel.wire[level]}`}
      />
      <h3 className={styles.sourceTitle}>{title}</h3>
      <div className={styles.source} lang={sourceLang}>
        {source.isShown ? (
          sourceParagraphs.map((paragraph, index) => <p key={index}>{paragraph}</p>)
        ) : (
          <p className={styles.folded}>{sourceParagraphs[0]}</p>
        )}
      </div>
      <FoldButton isOpen={source.isShown} onTap={source.toggle}>
        {t(toggleText(source.isShown))}
      </FoldButton>
    </Card>
  );
}

/** Beside the keyboard the card itself may be out of sight. */
export function CompactSourceToggle({ source }: { source: SourceText }) {
  const t = useText();
  return (
    <IconButton
      icon={source.isShown ? articleFillIcon : articleIcon}
      label={t(toggleText(source.isShown))}
      onMouseDown={(event) => event.preventDefault()} // the field keeps the focus, and the keyboard
      onTap={source.toggle}
    />
  );
}

/**
 * Gives the wording in both languages, because a plain function cannot call the useText hook; the
 * components pass the pair through t.
 */
const toggleText = (isShown: boolean) =>
  isShown
    ? both('Hide source text', 'Sembunyikan teks sumber')
    : both('Show source text', 'Tampilkan teks sumber');
