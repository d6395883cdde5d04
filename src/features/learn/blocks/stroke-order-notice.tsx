import { Card } from '../../../core/design/components/card';
import { drawIcon, infoIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { StrokeOrderPage } from '../../../core/strokes/stroke-order-page';
import { kanaByChar } from '../../../core/text/kana-table';
import { useText } from '../../../core/text/language';
import type { LessonBlockViewProps } from './lesson-block-context';
import { LessonNoticeText } from './lesson-notice-card';

import styles from './script-blocks.module.css';

/** A page to copy onto paper. The same characters can be traced in the writing practice, which has single kana only. */
export function StrokeOrderNotice({ block }: LessonBlockViewProps<'KanaStrokeBlock'>) {
  const t = useText();
  const canBeTraced = (char: string) => {
    const entry = kanaByChar().get(char);
    return entry !== undefined && entry.category !== 'combo';
  };
  const characters = block.chars.filter(canBeTraced);
  if (characters.length === 0) return null;
  return (
    <div className={styles.stack}>
      <Card paper>
        <div className={styles.strokes}>
          <StrokeOrderPage characters={characters} />
          <LessonNoticeText
            icon={drawIcon}
            title={block.caption ?? t('Stroke order', 'Urutan goresan')}
            body={t('Trace these characters in Write.', 'Latih goresan karakter ini di Menulis.')}
          />
        </div>
      </Card>
      <p className={styles.skip}>
        <Icon of={infoIcon} size={16} />
        {t('You can skip this', 'Boleh dilewati')}
      </p>
    </div>
  );
}
