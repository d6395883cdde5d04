import { useRef } from 'react';

import { BackLink } from '../../../core/design/components/back-link';
import { Button } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { KumikoBand } from '../../../core/design/components/kumiko-band';
import { PageFrame } from '../../../core/design/components/page-frame';
import { StatTile } from '../../../core/design/components/stat-tile';
import { GuidedOnly } from '../../../core/design/density';
import { feedbackIcon, swipeIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { StaggeredColumn } from '../../../core/design/motion/staggered-column';
import { MascotView } from '../../../core/mascot/mascot-view';
import { useRouter } from '../../../core/router/context';
import { useText } from '../../../core/text/language';
import { whatsNewEntries } from '../content/news';
import { RoadmapStageColumn } from './roadmap-column';
import { roadmapStages } from './roadmap-stages';
import { RoadmapStageStepper } from './roadmap-stepper';
import { ShippedList } from './shipped-list';
import { useStageScroll } from './stage-scroll';

import styles from './roadmap.module.css';

export function RoadmapPage() {
  const t = useText();
  const columns = useRef<HTMLDivElement>(null);
  const [selectedStage, selectStage] = useStageScroll(columns);
  return (
    <div className={styles.page}>
      <PageFrame width="wide">
        <BackLink fallback="/about" />
        <StaggeredColumn gap={24}>
          <RoadmapHeader />
          <KumikoBand weight="hair" height={16} />
          <RoadmapStageStepper selected={selectedStage} onSelect={selectStage} />
        </StaggeredColumn>
        {selectedStage !== null && (
          <GuidedOnly>
            <p className={styles.swipe}>
              <Icon of={swipeIcon} size={16} />
              {t('Swipe sideways to walk the road', 'Geser ke samping untuk menyusuri jalannya')}
            </p>
          </GuidedOnly>
        )}
        <div ref={columns} className={styles.columns}>
          {roadmapStages.map((one) => (
            <RoadmapStageColumn key={one.stage} {...one} />
          ))}
        </div>
        <div className={styles.ending}>
          <ShippedList />
          <RoadmapRequestCard />
        </div>
      </PageFrame>
    </div>
  );
}

function RoadmapHeader() {
  const t = useText();
  return (
    <header className={styles.header}>
      <div>
        <MascotView character="tsuru" state="greetWelcomeBack" size="md" />
        <h1 tabIndex={-1}>{t('Where Velunkora goes next', 'Ke mana Velunkora melangkah')}</h1>
        <p>
          {t(
            'Columns run from most to least certain, with no dates. Finished work is at the bottom of the page.',
            'Kolom diurutkan dari yang paling pasti sampai yang paling jauh, tanpa tanggal. Yang sudah selesai ada di bagian bawah halaman.',
          )}
        </p>
      </div>
      <StatTile
        value={whatsNewEntries.length}
        countUp
        tone="spark"
        size="large"
        label={t('improvements shipped so far', 'perbaikan yang sudah dirilis')}
      />
    </header>
  );
}

function RoadmapRequestCard() {
  const t = useText();
  const router = useRouter();
  return (
    <Card>
      <div className={styles.request}>
        <h2>{t('Missing something you need', 'Ada yang kamu butuhkan tapi belum ada')}</h2>
        <GuidedOnly>
          <p>
            {t(
              'This list is shaped by what learners ask for. If the thing you want is not here, tell us and it will be read.',
              'Daftar ini dibentuk oleh apa yang diminta pembelajar. Kalau yang kamu mau belum ada di sini, sampaikan dan pasti dibaca.',
            )}
          </p>
        </GuidedOnly>
        <Button icon={feedbackIcon} onTap={() => void router.push('/feedback')}>
          {t('Send a request', 'Kirim permintaan')}
        </Button>
      </div>
    </Card>
  );
}
