import { memo, useCallback, useRef } from 'react';

import { PagedListView } from '../../core/data/status/paged-list-view';
import { Button } from '../../core/design/components/button';
import { SkeletonCards } from '../../core/design/components/skeleton';
import { EmptyStateView } from '../../core/design/components/states';
import { bookmarkIcon, searchOffIcon } from '../../core/design/icons/catalogue';
import { useFreeHeight } from '../../core/design/in-sight';
import { to } from '../../core/places';
import { useRouter } from '../../core/router/context';
import { useNotifier, useWatch } from '../../core/state/react';
import { useText } from '../../core/text/language';
import type { CollectedCard } from './collected-card';
import { CollectionCardTile, type CollectionCardTileProps } from './collection-card-tile';
import { collectionControllerProvider, collectionStats } from './collection-controller';
import { useCardActions } from './use-card-actions';

import styles from './collection.module.css';

export function CollectionList() {
  const router = useRouter();
  const onAction = useCardActions();
  // On top of the list, which keeps its place.
  const onOpen = useCallback(
    ({ wordId }: CollectedCard) => void router.push(to('/dictionary/:id', { id: String(wordId) })),
    [router],
  );
  return (
    <PagedListView
      of={collectionControllerProvider}
      skeleton={<CollectionPlaceholder />}
      empty={<NoCards />}
      more={{ automatic: true, ahead }}
    >
      {(items) =>
        inGroups(items).map((cards, index) => (
          <CardGroup
            key={cards[0]?.wordId}
            cards={cards}
            isFirst={index === 0}
            onOpen={onOpen}
            onAction={onAction}
          />
        ))
      }
    </PagedListView>
  );
}

/** The next page comes so early (px) that its cards are drawn before a quick finger reaches them. */
const ahead = 4000;

const groupSize = 15;

const inGroups = (cards: readonly CollectedCard[]): readonly (readonly CollectedCard[])[] =>
  Array.from({ length: Math.ceil(cards.length / groupSize) }, (_, group) =>
    cards.slice(group * groupSize, (group + 1) * groupSize),
  );

/** As high as most are, with the gap below. */
const cardHeight = 162;

/** Only the groups near the screen are drawn: thousands of cards would hold it up. */
const CardGroup = memo(
  ({ cards, isFirst, ...actions }: CardGroupProps) => {
    const box = useRef<HTMLDivElement>(null);
    const height = useFreeHeight(box, isFirst ? null : cards.length * cardHeight);
    return (
      <div ref={box} className={styles.group} style={height === null ? undefined : { height }}>
        {height === null &&
          cards.map((card) => <CollectionCardTile key={card.wordId} card={card} {...actions} />)}
      </div>
    );
  },
  (before, after) =>
    before.onOpen === after.onOpen &&
    before.onAction === after.onAction &&
    before.cards.length === after.cards.length &&
    before.cards.every((card, index) => card === after.cards[index]),
);

interface CardGroupProps extends Omit<CollectionCardTileProps, 'card'> {
  readonly cards: readonly CollectedCard[];
  readonly isFirst: boolean;
}

const CollectionPlaceholder = () => (
  <div className={styles.placeholder}>
    <SkeletonCards count={3} height={157} />
  </div>
);

function NoCards() {
  const t = useText();
  const router = useRouter();
  const [{ query: filters }] = useNotifier(collectionControllerProvider);
  const collected = useWatch(collectionStats, (stats) => stats?.collected ?? 0);
  if (filters.activeFilterCount > 0) {
    return (
      <EmptyStateView
        size="large"
        surface="dashed"
        icon={searchOffIcon}
        watermark="無"
        title={t('No cards match your filters', 'Tidak ada kartu yang cocok dengan filter')}
        body={t(
          'Widen the level range, pick another stage, or clear the search.',
          'Perluas rentang level, pilih tahap lain, atau kosongkan pencarian.',
        )}
      />
    );
  }
  if (collected > 0) return null;
  return (
    <EmptyStateView
      size="large"
      surface="dashed"
      icon={bookmarkIcon}
      watermark="集"
      title={t('Nothing collected yet', 'Belum ada koleksi')}
      body={t(
        'Words you collect from the dictionary or practice land here.',
        'Kata dari kamus atau latihan yang kamu tambahkan ke koleksi muncul di sini.',
      )}
      action={
        <Button look="line" onTap={() => router.go(to('/dictionary'))}>
          {t('Open the dictionary', 'Buka kamus')}
        </Button>
      }
    />
  );
}
