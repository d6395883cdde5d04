import { JpText } from '../../../core/design/components/jp-text';
import { cancelIcon, checkCircleFillIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useText } from '../../../core/text/language';
import type { ClozeItem } from '../kinds/grammar-card';
import { clozeAnswerText, clozeSegments, openBlank } from './cloze-answer';

import styles from './card-face.module.css';

/** The sentence with its answer, and what to make of the learner's own. */
export function ClozeSentenceLine({
  cloze,
  answeredCorrectly,
}: {
  cloze: ClozeItem;
  answeredCorrectly?: boolean | undefined;
}) {
  const t = useText();
  const answer = clozeAnswerText(cloze) ?? openBlank;
  return (
    <div>
      <JpText segments={clozeSegments(cloze, answer)} slot="carrier" size={18} textAlign="center" />
      {answeredCorrectly !== undefined && (
        <p className={styles.verdict} data-correct={answeredCorrectly}>
          <Icon of={answeredCorrectly ? checkCircleFillIcon : cancelIcon} size={18} />
          {answeredCorrectly
            ? t('Grade how well you knew it.', 'Nilai seberapa paham kamu tadi.')
            : t(
                'Choose Again and this point comes back soon.',
                'Pilih Ulangi supaya poin ini segera muncul lagi.',
              )}
        </p>
      )}
    </div>
  );
}
