import { drawIcon, infoIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { kanaByChar } from '../../../core/text/kana-table';
import { useText } from '../../../core/text/language';
import type { LessonBlockViewProps } from './lesson-block-context';
import { LessonNoticeCard } from './lesson-notice-card';

import styles from './script-blocks.module.css';

/** Strokes are traced in the writing practice, which has single kana only. */
export function StrokeOrderNotice({ block }: LessonBlockViewProps<'KanaStrokeBlock'>) {
  const t = useText();
  const canBeTraced = (char: string) => {
    const entry = kanaByChar().get(char);
    return entry !== undefined && entry.category !== 'combo';
  };
  if (!block.chars.some(canBeTraced)) return null;
  return (
    <div className={styles.stack}>
      <LessonNoticeCard
        icon={drawIcon}
        title={block.caption ?? t('Stroke order', 'Urutan goresan')}
        body={t('Trace these characters in Write.', 'Latih goresan karakter ini di Menulis.')}
      />
      <p className={styles.skip}>
        <Icon of={infoIcon} size={16} />
        {t('You can skip this', 'Boleh dilewati')}
      </p>
    </div>
  );
}
