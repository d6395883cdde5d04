import { Button } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { CardHeader } from '../../../core/design/components/card-header';
import { keyboardArrowDownIcon, keyboardArrowUpIcon } from '../../../core/design/icons/catalogue';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { useText } from '../../../core/text/language';
import type { TranslationPassage } from '../data/translation';

import styles from './editor.module.css';

/** What is to be translated. Folded it leaves room for the keyboard. */
export function SourceTextCard({
  passage,
  isShown,
  onToggle,
}: {
  passage: TranslationPassage;
  isShown: boolean;
  onToggle: () => void;
}) {
  const t = useText();
  const { title, level, sourceLang, sourceParagraphs } = passage;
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
        {isShown ? (
          sourceParagraphs.map((paragraph, index) => <p key={index}>{paragraph}</p>)
        ) : (
          <p className={styles.folded}>{sourceParagraphs[0]}</p>
        )}
      </div>
      <div className={styles.toggle}>
        <Button
          look="plain"
          icon={isShown ? keyboardArrowUpIcon : keyboardArrowDownIcon}
          onTap={onToggle}
        >
          {isShown
            ? t('Hide source text', 'Sembunyikan teks sumber')
            : t('Show source text', 'Tampilkan teks sumber')}
        </Button>
      </div>
    </Card>
  );
}
