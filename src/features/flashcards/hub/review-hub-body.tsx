import type { ReactNode } from 'react';

import { useIsBeginner } from '../../../core/account/chosen-level';
import { FailedWritesPanel } from '../../../core/data/status/failed-writes-panel';
import { Button, IconButton } from '../../../core/design/components/button';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { PullToRefresh } from '../../../core/design/components/pull-to-refresh';
import { SkeletonBlock, SkeletonShimmer } from '../../../core/design/components/skeleton';
import { EmptyStateView } from '../../../core/design/components/states';
import {
  cloudOffIcon,
  menuBookIcon,
  monitoringIcon,
  repeatIcon,
} from '../../../core/design/icons/catalogue';
import type { IconSource } from '../../../core/design/icons/icon';
import { StaggeredColumn } from '../../../core/design/motion/staggered-column';
import { useOverlays } from '../../../core/design/overlay/overlays';
import type { ReviewDeck } from '../../../core/models/card-kinds';
import { to } from '../../../core/places';
import { isOffline } from '../../../core/platform/online';
import { useRouter } from '../../../core/router/context';
import { useNotifier, useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { OfflineStatusLine } from '../session/offline-status-line';
import { ReviewLaunchRequest } from '../types';
import { BrowseByLevelSheet, browseTitle } from './browse-by-level-sheet';
import { useCramSetup } from './cram-setup-sheet';
import { DeckTile } from './deck-tile';
import { DueSummaryCard } from './due-summary-card';
import { missingCards, type FlashcardHub } from './flashcard-hub';
import { reviewHubControllerProvider } from './review-hub-controller';
import { deckCountsOf, scheduledLaunchFor } from './review-launch';

import styles from './review-hub.module.css';

export interface ReviewHubBodyProps {
  readonly title: string;
  readonly caption: string;
  readonly icon: IconSource;
  readonly decks: readonly ReviewDeck[];
  /** The way to the first card: who could read from the start gets no kana by themselves. */
  readonly whileEmpty?: ReactNode;
  /** All cards of the only deck, in place of its figures. */
  readonly map?: ReactNode;
  readonly onStart: (request: ReviewLaunchRequest) => void;
}

/** The decks of a hub with all ways into a session. */
export function ReviewHubBody({
  title,
  caption,
  icon,
  decks,
  whileEmpty,
  map,
  onStart,
}: ReviewHubBodyProps) {
  const t = useText();
  const router = useRouter();
  const [{ hub, isLoading, isFetching, queued }, controller] = useNotifier(
    reviewHubControllerProvider,
  );
  const [onlyDeck] = decks;
  const isBeginner = useIsBeginner();
  const isIdle = (deck: ReviewDeck) => deck === 'kana' && deckCountsOf(hub, deck).total === 0;
  // Whoever can read has no use for an empty kana deck, but on its own page.
  const shownDecks = decks.filter((deck) => isBeginner || deck === onlyDeck || !isIdle(deck));
  const isMissing = decks.every((deck) => hub.missing.has(deck));
  const isKnown = isMissing ? !isFetching : hub.decks.size > 0 || !isLoading;
  const isEmpty = decks.every((deck) => {
    const { due, total } = deckCountsOf(hub, deck);
    return due + total === 0;
  });
  return (
    <PullToRefresh onRefresh={() => controller.loadReviewHub()}>
      <PageFrame width="wide">
        <PageHeader
          title={title}
          caption={caption}
          icon={icon}
          trailing={
            <IconButton
              icon={monitoringIcon}
              label={t('Statistics', 'Statistik')}
              onTap={() => void router.push(to('/flashcard/stats'))}
            />
          }
        />
        {!isKnown && <ReviewHubPlaceholder />}
        {isKnown && isMissing && <MissingCards />}
        {isKnown && !isMissing && (
          <div className={styles.hub}>
            <FailedWritesPanel />
            <OfflineStatusLine queuedCount={queued} />
            <DueSummaryCard
              hub={hub}
              deck={decks.length === 1 ? 'kana' : 'all'}
              onStart={onStart}
            />
            {isEmpty && whileEmpty}
            <StaggeredColumn gap={12}>
              {shownDecks.map((deck) => (
                <DeckTile
                  key={deck}
                  deck={deck}
                  counts={deckCountsOf(hub, deck)}
                  isMissing={hub.missing.has(deck)}
                  onOpen={() => onStart(scheduledLaunchFor(hub, deck))}
                  {...(deck === 'reverse' && {
                    enabled: hub.reverseEnabled,
                    onSwitch: (enabled: boolean) => void controller.toggleReverseDeck(enabled),
                  })}
                >
                  {map}
                </DeckTile>
              ))}
            </StaggeredColumn>
            <CramAndBrowseRow hub={hub} onStart={onStart} />
          </div>
        )}
      </PageFrame>
    </PullToRefresh>
  );
}

/** The server knows of cards that are not on this device. */
function MissingCards() {
  const t = useText();
  const offline = useWatch(isOffline);
  const [{ isLoading }, controller] = useNotifier(reviewHubControllerProvider);
  return (
    <EmptyStateView
      size="large"
      icon={cloudOffIcon}
      title={t(missingCards.title)}
      body={t(offline ? missingCards.offline : missingCards.online)}
      action={
        !offline && (
          <Button busy={isLoading} onTap={() => void controller.loadReviewHub()}>
            {t('Try again', 'Coba lagi')}
          </Button>
        )
      }
    />
  );
}

function CramAndBrowseRow({
  hub: { reverseEnabled },
  onStart,
}: {
  hub: FlashcardHub;
  onStart: ReviewHubBodyProps['onStart'];
}) {
  const t = useText();
  const overlays = useOverlays();
  const askForCram = useCramSetup();
  const startCram = async () => {
    const choice = await askForCram();
    if (!choice) return;
    const cram = { deck: 'all', mode: 'cram', reverseEnabled } as const;
    onStart(new ReviewLaunchRequest({ ...cram, ...choice }));
  };
  return (
    <div className={styles.more}>
      <Button look="line" icon={repeatIcon} onTap={() => void startCram()}>
        {t('Start cram', 'Mulai sesi bebas')}
      </Button>
      <Button
        look="line"
        icon={menuBookIcon}
        onTap={() => void overlays.sheet(t(browseTitle), () => <BrowseByLevelSheet />)}
      >
        {t(browseTitle)}
      </Button>
    </div>
  );
}

const ReviewHubPlaceholder = () => (
  <SkeletonShimmer>
    <div className={styles.hub}>
      <SkeletonBlock height={156} radius={16} />
      <SkeletonBlock height={130} radius={16} />
      <SkeletonBlock height={130} radius={16} />
    </div>
  </SkeletonShimmer>
);
