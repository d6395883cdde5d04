import { Button } from '../../../core/design/components/button';
import { SheetContent } from '../../../core/design/overlay/sheet-content';
import { useText } from '../../../core/text/language';

import styles from './match.module.css';

/** Asked before the learner leaves a running match. */
export function ForfeitSheet({
  isRated,
  onAnswer,
}: {
  isRated: boolean;
  onAnswer: (isSure: boolean) => void;
}) {
  const t = useText();
  return (
    <SheetContent
      title={t('Forfeit', 'Menyerah')}
      footer={
        <div className={styles.forfeit}>
          <Button wide look="danger" onTap={() => onAnswer(true)}>
            {t('Forfeit', 'Menyerah')}
          </Button>
          <Button wide look="plain" onTap={() => onAnswer(false)}>
            {t('Cancel', 'Batal')}
          </Button>
        </div>
      }
    >
      <p>
        {isRated
          ? t(
              "It counts as a loss. You can't answer again, and this match gives you no XP.",
              'Ini dihitung kalah. Kamu tidak bisa menjawab lagi dan tidak mendapat XP dari pertandingan ini.',
            )
          : t(
              "It counts as a loss, and you can't answer again.",
              'Ini dihitung kalah, dan kamu tidak bisa menjawab lagi.',
            )}
      </p>
    </SheetContent>
  );
}
