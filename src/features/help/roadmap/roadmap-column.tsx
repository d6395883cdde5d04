import { Card } from '../../../core/design/components/card';
import { NorenBanner } from '../../../core/design/components/noren-banner';
import { GuidedOnly } from '../../../core/design/density';
import { Icon } from '../../../core/design/icons/icon';
import { StaggeredItem } from '../../../core/design/motion/staggered-column';
import { MascotView } from '../../../core/mascot/mascot-view';
import { useText } from '../../../core/text/language';
import { itemsOfStage, type RoadmapItem } from './roadmap-items';
import { roadmapRails, type roadmapStages } from './roadmap-stages';

import styles from './roadmap.module.css';

export function RoadmapStageColumn({ stage, title, description }: (typeof roadmapStages)[number]) {
  const t = useText();
  const items = itemsOfStage(stage);
  return (
    <section className={styles.column}>
      <NorenBanner
        title={t(title)}
        trailing={items.length}
        tone={stage === 'now' ? 'accent' : 'base'}
      />
      <p className={styles.description}>{t(description)}</p>
      {items.map((item, index) => (
        <StaggeredItem key={item.id} index={index}>
          <RoadmapItemCard item={item} />
        </StaggeredItem>
      ))}
    </section>
  );
}

function RoadmapItemCard({ item }: { item: RoadmapItem }) {
  const t = useText();
  const { stage, rail, character, title, body, featured = false } = item;
  const { label, icon, glyph } = roadmapRails[rail];
  return (
    <Card look={featured && stage === 'now' ? 'raised' : 'plain'}>
      <div className={styles.item}>
        <span lang="ja" aria-hidden="true" className={styles.glyph}>
          {glyph}
        </span>
        {featured && <MascotView character={character} state="ambientIdle" size="sm" />}
        <div>
          <p className={styles.rail}>
            <Icon of={icon} size={14} />
            {t(label)}
          </p>
          <h3>{t(title)}</h3>
          <GuidedOnly>
            <p>{t(body)}</p>
          </GuidedOnly>
        </div>
      </div>
    </Card>
  );
}
