import { useState } from 'react';

import { ForLearners } from '../../core/account/for-learners';
import { PagedListView } from '../../core/data/status/paged-list-view';
import { BackLink } from '../../core/design/components/back-link';
import { LevelFilterStrip } from '../../core/design/components/level-filter';
import { PageFrame, PageHeader } from '../../core/design/components/page-frame';
import { PullToRefresh } from '../../core/design/components/pull-to-refresh';
import { SkeletonList } from '../../core/design/components/skeleton';
import { EmptyStateView } from '../../core/design/components/states';
import { accountTreeIcon, menuBookIcon } from '../../core/design/icons/catalogue';
import { to } from '../../core/places';
import { useNotifier } from '../../core/state/react';
import { useText } from '../../core/text/language';
import { grammarBrowseController } from './grammar-browse-controller';
import { GrammarPointRow } from './grammar-point-row';

import styles from './grammar.module.css';

export function GrammarPointsPicker() {
  const t = useText();
  return (
    <ForLearners
      icon={accountTreeIcon}
      watermark="文"
      title={t('Grammar points', 'Poin tata bahasa')}
      invitation={t(
        'Pick the points you want in your grammar reviews.',
        'Pilih poin yang mau masuk ke review tata bahasamu.',
      )}
    >
      <PointsPicker />
    </ForLearners>
  );
}

function PointsPicker() {
  const t = useText();
  const [list, browser] = useNotifier(grammarBrowseController);
  const [openId, open] = useState<number | null>(null);
  const { query: level, items, total } = list;
  return (
    <PullToRefresh onRefresh={() => browser.refresh()}>
      <PageFrame>
        <BackLink fallback={to('/learn/grammar')} />
        <PageHeader
          title={t('Grammar points', 'Poin tata bahasa')}
          subtitle={t(
            'Pick the points you want in your grammar reviews.',
            'Pilih poin yang mau masuk ke review tata bahasamu.',
          )}
        />
        <LevelFilterStrip
          level={level}
          onSelect={(next) => {
            open(null);
            if (next !== level || items.length === 0) browser.selectLevel(next);
          }}
        />
        {!!total && (
          <p className={styles.count}>
            {t(`${items.length} of ${total}`, `${items.length} dari ${total}`)}
          </p>
        )}
        <PagedListView
          of={grammarBrowseController}
          skeleton={<SkeletonList rows={6} />}
          empty={
            <EmptyStateView
              title={t(
                'No grammar points for this level yet',
                'Belum ada poin tata bahasa untuk level ini',
              )}
              icon={menuBookIcon}
            />
          }
          more={{ automatic: true }}
        >
          {(points) => (
            <ul className={styles.points}>
              {points.map((entry) => (
                <GrammarPointRow
                  key={entry.id}
                  entry={entry}
                  isOpen={openId === entry.id}
                  onTap={() => open(openId === entry.id ? null : entry.id)}
                  onToggle={() => void browser.toggleCollected(entry)}
                />
              ))}
            </ul>
          )}
        </PagedListView>
      </PageFrame>
    </PullToRefresh>
  );
}
