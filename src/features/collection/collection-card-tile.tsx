import { memo } from 'react';

import { useServerNow } from '../../core/account/server-now';
import { ActionMenu } from '../../core/design/components/action-menu';
import { LabelChip } from '../../core/design/components/badges';
import { Card } from '../../core/design/components/card';
import { JpText } from '../../core/design/components/jp-text';
import { Pressable } from '../../core/design/components/pressable';
import { ProgressBar } from '../../core/design/components/progress-bar';
import { AnimatedSeal } from '../../core/design/components/seal';
import { SrsFlagBadge, SrsStageBadge } from '../../core/design/components/study-badges';
import {
  inventory2Icon,
  notificationsActiveIcon,
  pauseCircleIcon,
  playArrowIcon,
  restartAltIcon,
  scheduleIcon,
} from '../../core/design/icons/catalogue';
import { Icon } from '../../core/design/icons/icon';
import { useIsBusy } from '../../core/design/overlay/command';
import { dictionaryWordHeadword, headwordReading } from '../../core/models/word-summary';
import type { Time } from '../../core/records/time';
import { formatDueIn } from '../../core/text/due-in';
import { splitGlosses } from '../../core/text/glosses';
import { useText } from '../../core/text/language';
import type { CollectedCard } from './collected-card';
import { cardCommand } from './collection-controller';
import type { OnCardAction } from './use-card-actions';

import styles from './collection.module.css';

export interface CollectionCardTileProps {
  readonly card: CollectedCard;
  readonly onOpen: (card: CollectedCard) => void;
  readonly onAction: OnCardAction;
}

/** A collected word. There may be thousands of them: one is drawn again only when it has changed. */
export const CollectionCardTile = memo(function CollectionCardTile({
  card,
  onOpen,
  onAction,
}: CollectionCardTileProps) {
  const t = useText();
  const now = useServerNow();
  const headword = dictionaryWordHeadword(card);
  const headlines = card.meanings
    .map(({ glossTexts }) => splitGlosses(glossTexts).headline)
    .filter(Boolean);
  return (
    <Card>
      <article className={styles.tile}>
        <div className={styles.tileHead}>
          <JpText
            text={headword}
            reading={headwordReading(card)}
            romaji={card.romaji}
            level={card.jlptLevel}
            slot="isolated"
            size={20}
            maxLines={1}
          />
          {card.srs.masteredAt !== null && (
            <AnimatedSeal glyph="極" tone="spark" caption={t('Mastered', 'Dikuasai')} />
          )}
          <CardActionsMenu card={card} onAction={onAction} />
        </div>
        {card.meanings.length > 0 && <p className={styles.meanings}>{headlines.join(' · ')}</p>}
        <CardMarks card={card} now={now} />
        {card.unlockedTotal > 0 && <MeaningsProgress card={card} />}
        <Pressable
          feel="card"
          className={styles.open}
          aria-label={t(`Open ${headword}`, `Buka ${headword}`)}
          onTap={() => onOpen(card)}
        />
      </article>
    </Card>
  );
});

function CardActionsMenu({ card, onAction }: Pick<CollectionCardTileProps, 'card' | 'onAction'>) {
  const t = useText();
  const isBusy = useIsBusy(cardCommand(card.wordId));
  const pause = {
    label: t('Pause card', 'Jeda kartu'),
    icon: pauseCircleIcon,
    onTap: () => void onAction('remove', card),
  };
  const resume = {
    label: t('Resume reviews', 'Lanjutkan review'),
    icon: playArrowIcon,
    onTap: () => void onAction('resume', card),
  };
  const reset = {
    label: t('Reset progress', 'Reset progres'),
    icon: restartAltIcon,
    onTap: () => void onAction('reset', card),
  };
  return (
    <div className={styles.menu}>
      <ActionMenu
        label={t('Card actions', 'Aksi kartu')}
        about={dictionaryWordHeadword(card)}
        disabled={isBusy}
        actions={[card.srs.isPaused ? resume : pause, reset]}
      />
    </div>
  );
}

function CardMarks({ card, now }: { card: CollectedCard; now: Time }) {
  const t = useText();
  const { srs, jlptLevel, wordRetired } = card;
  return (
    <div className={styles.marks}>
      <SrsStageBadge stage={srs.stage} />
      <LabelChip level={jlptLevel} />
      {srs.isScheduled(now) && <DueLabel due={srs.due} now={now} />}
      {srs.isPaused && <SrsFlagBadge flag="suspended" />}
      {srs.leechAt !== null && <SrsFlagBadge flag="leech" />}
      {srs.isBuried(now) && <SrsFlagBadge flag="buried" />}
      {wordRetired && (
        <span className={styles.archived}>
          <Icon of={inventory2Icon} size={13} />
          {t('archived', 'diarsipkan')}
        </span>
      )}
    </div>
  );
}

function DueLabel({ due, now }: { due: Time; now: Time }) {
  const t = useText();
  if (due <= now) {
    return (
      <span className={styles.due}>
        <Icon of={notificationsActiveIcon} size={13} />
        {t('Due now', 'Jatuh tempo')}
      </span>
    );
  }
  const wait = formatDueIn(due - now);
  return (
    <span className={styles.later}>
      <Icon of={scheduleIcon} size={13} />
      {t(`in ${wait.en}`, `dalam ${wait.id}`)}
    </span>
  );
}

function MeaningsProgress({ card: { unlockedCount, unlockedTotal } }: { card: CollectedCard }) {
  const t = useText();
  const share = `${unlockedCount}/${unlockedTotal}`;
  return (
    <div className={styles.progress}>
      <ProgressBar value={unlockedCount / unlockedTotal} size="tile" tone="spark" />
      <span>{t(`${share} meanings`, `${share} makna`)}</span>
    </div>
  );
}
