import { useChosenLevel } from '../../../core/account/chosen-level';
import { ReadingView } from '../../../core/data/status/reading-view';
import { JpText } from '../../../core/design/components/jp-text';
import { LevelFilterStrip } from '../../../core/design/components/level-filter';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { menuBookIcon, visibilityIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { SheetContent } from '../../../core/design/overlay/sheet-content';
import { withTexts } from '../../../core/models/jlpt-level';
import { both, useText } from '../../../core/text/language';
import type { CardContent } from '../kinds/card-content';
import { browseCardsProvider } from './browse-cards';

import styles from './review-hub.module.css';

export const browseTitle = both('Browse by level', 'Jelajah per level');

/** The words of a level, to look through. Nothing is graded. */
export function BrowseByLevelSheet() {
  const t = useText();
  const [level, setLevel] = useChosenLevel(withTexts);
  return (
    <SheetContent tall title={t(browseTitle)}>
      <p className={styles.info}>
        <Icon of={visibilityIcon} size={16} />
        {t('Browse, no scheduling', 'Jelajah, tanpa penjadwalan')}
      </p>
      <div className={styles.levels}>
        <LevelFilterStrip level={level} onSelect={setLevel} />
      </div>
      <div className={styles.browsed}>
        <ReadingView
          key={level}
          of={browseCardsProvider(level)}
          skeleton={<LoadingStateView label={t('Loading...', 'Memuat...')} />}
        >
          {(cards) => <BrowsedCards cards={cards} />}
        </ReadingView>
      </div>
    </SheetContent>
  );
}

function BrowsedCards({ cards }: { cards: readonly CardContent[] }) {
  const t = useText();
  if (cards.length > 0) {
    return cards.map((content, index) => <BrowseWordRow key={index} content={content} />);
  }
  return (
    <EmptyStateView title={t('No cards', 'Tidak ada kartu')} icon={menuBookIcon} watermark="無" />
  );
}

function BrowseWordRow({ content }: { content: CardContent }) {
  if (content.is !== 'WordCardContent') return null;
  const { expression, kana, romaji, jlptLevel, meanings } = content;
  return (
    <div>
      <JpText
        text={expression}
        reading={kana}
        romaji={romaji}
        level={jlptLevel}
        slot="isolated"
        size={20}
        maxLines={1}
      />
      {meanings.length > 0 && <p className={styles.meanings}>{meanings.join(' · ')}</p>}
    </div>
  );
}
