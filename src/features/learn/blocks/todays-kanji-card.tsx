import { useState } from 'react';

import { IconButton } from '../../../core/design/components/button';
import { SurfaceCard } from '../../../core/design/components/card';
import { CardHeader } from '../../../core/design/components/card-header';
import { ChoiceTile } from '../../../core/design/components/choice-tile';
import { chevronLeftIcon, chevronRightIcon } from '../../../core/design/icons/catalogue';
import { useText } from '../../../core/text/language';
import { KanjiCardBody } from './kanji-card-body';
import type { LessonBlockViewProps } from './lesson-block-context';

import styles from './kanji-card.module.css';

/** The new kanji of a lesson, one of them open. */
export function TodaysKanjiCard({ block, context }: LessonBlockViewProps<'KanjiCardBlock'>) {
  const t = useText();
  const [selected, selectKanjiCard] = useState(0);
  const { cards } = block;
  const shown = cards[selected] ?? cards.at(-1);
  if (!shown) return null;
  return (
    <SurfaceCard>
      <CardHeader title={block.title ?? t("Today's kanji", 'Kanji hari ini')} />
      <div className={styles.room}>
        <div className={styles.tiles}>
          {cards.map(({ char }, index) => (
            <ChoiceTile
              key={index}
              selected={index === selected}
              label={t(`Open the card for ${char}`, `Buka kartu ${char}`)}
              onTap={() => selectKanjiCard(index)}
            >
              <span lang="ja" className={styles.glyph}>
                {char}
              </span>
            </ChoiceTile>
          ))}
        </div>
      </div>
      <KanjiCardBody card={shown} context={context} />
      {cards.length > 1 && (
        <KanjiPager selected={selected} count={cards.length} onSelect={selectKanjiCard} />
      )}
    </SurfaceCard>
  );
}

function KanjiPager({
  selected,
  count,
  onSelect,
}: {
  selected: number;
  count: number;
  onSelect: (index: number) => void;
}) {
  const t = useText();
  return (
    <div className={styles.pager}>
      <IconButton
        icon={chevronLeftIcon}
        label={t('Previous kanji', 'Kanji sebelumnya')}
        disabled={selected <= 0}
        onTap={() => onSelect(selected - 1)}
      />
      <p>{t(`${selected + 1} of ${count}`, `${selected + 1} dari ${count}`)}</p>
      <IconButton
        icon={chevronRightIcon}
        label={t('Next kanji', 'Kanji berikutnya')}
        disabled={selected >= count - 1}
        onTap={() => onSelect(selected + 1)}
      />
    </div>
  );
}
