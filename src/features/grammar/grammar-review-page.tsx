import { ForLearners } from '../../core/account/for-learners';
import { ReadingView, useKeptFresh, useRefresh } from '../../core/data/status/reading-view';
import { Button } from '../../core/design/components/button';
import { Note } from '../../core/design/components/note';
import { PageFrame, PageHeader } from '../../core/design/components/page-frame';
import { PullToRefresh } from '../../core/design/components/pull-to-refresh';
import { SkeletonBlock, SkeletonShimmer } from '../../core/design/components/skeleton';
import { EmptyStateView } from '../../core/design/components/states';
import {
  accountTreeIcon,
  bedtimeIcon,
  playlistAddIcon,
  styleIcon,
} from '../../core/design/icons/catalogue';
import { to } from '../../core/places';
import { useRouter } from '../../core/router/context';
import { counted } from '../../core/text/format';
import { useText } from '../../core/text/language';
import { grammarSummary } from './grammar-browse-controller';
import type { GrammarSummary } from './grammar-points';
import { GrammarSummaryCard } from './grammar-summary-card';

import styles from './grammar.module.css';

export function GrammarReviewPage() {
  const t = useText();
  return (
    <ForLearners
      icon={accountTreeIcon}
      watermark="文"
      title={t('Grammar review', 'Review tata bahasa')}
      invitation={t(
        'Each grammar point comes back on a review schedule, usually as a sentence with a blank.',
        'Tiap poin tata bahasa muncul lagi sesuai jadwal review, biasanya sebagai kalimat rumpang.',
      )}
    >
      <GrammarReview />
    </ForLearners>
  );
}

function GrammarReview() {
  const t = useText();
  const refresh = useRefresh(grammarSummary);
  useKeptFresh(grammarSummary);
  return (
    <PullToRefresh onRefresh={refresh}>
      <PageFrame>
        <PageHeader
          title={t('Grammar review', 'Review tata bahasa')}
          subtitle={t(
            'Each grammar point comes back on a review schedule, usually as a sentence with a blank.',
            'Tiap poin tata bahasa muncul lagi sesuai jadwal review, biasanya sebagai kalimat rumpang.',
          )}
          caption="文"
          icon={accountTreeIcon}
        />
        <ReadingView
          of={grammarSummary}
          skeleton={
            <SkeletonShimmer>
              <div className={styles.summary}>
                <SkeletonBlock height={308} radius={24} />
                <SkeletonBlock height={48} radius={10} />
                <SkeletonBlock height={48} radius={10} />
              </div>
            </SkeletonShimmer>
          }
        >
          {(summary) => <GrammarSummaryBody summary={summary} />}
        </ReadingView>
      </PageFrame>
    </PullToRefresh>
  );
}

function GrammarSummaryBody({ summary }: { summary: GrammarSummary }) {
  const { due, total, newRemaining } = summary;
  const t = useText();
  const router = useRouter();
  const browse = () => void router.push(to('/learn/grammar/browse'));
  const browseLabel = t('Browse points', 'Jelajahi poin');
  if (total === 0) {
    return (
      <EmptyStateView
        size="large"
        title={t('Your grammar deck is empty', 'Dek tata bahasamu masih kosong')}
        body={t(
          'Pick a few points from the list. Up to 5 new ones join your reviews each day.',
          'Pilih beberapa poin dari daftar. Setiap hari, paling banyak 5 poin baru masuk ke review-mu.',
        )}
        icon={accountTreeIcon}
        watermark="文"
        action={
          <Button icon={playlistAddIcon} onTap={browse}>
            {browseLabel}
          </Button>
        }
      />
    );
  }
  const isDone = due === 0 && newRemaining === 0;
  return (
    <div className={styles.summary}>
      <GrammarSummaryCard summary={summary} />
      {isDone && (
        <Note tone="muted" icon={bedtimeIcon}>
          {t(
            'Nothing is due right now. Each point comes back on its own review schedule.',
            'Belum ada yang jatuh tempo. Tiap poin muncul lagi sesuai jadwal review-nya.',
          )}
        </Note>
      )}
      <Button
        wide
        icon={styleIcon}
        disabled={isDone}
        onTap={() => router.go(`${to('/flashcard')}?deck=grammar`)}
      >
        {due > 0
          ? t(`Review ${counted(due, 'point')}`, `Ulang ${due} poin`)
          : t("Start today's new points", 'Mulai poin baru')}
      </Button>
      <Button wide look="line" icon={playlistAddIcon} onTap={browse}>
        {browseLabel}
      </Button>
    </div>
  );
}
