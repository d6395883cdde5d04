import { clientIdentityProvider } from '../../../core/account/api';
import { BackLink } from '../../../core/design/components/back-link';
import { Card, List, ListRow, SurfaceCard } from '../../../core/design/components/card';
import { KumikoBand } from '../../../core/design/components/kumiko-band';
import { OverlineLabel } from '../../../core/design/components/overline-label';
import { PageFrame } from '../../../core/design/components/page-frame';
import { Pressable } from '../../../core/design/components/pressable';
import { Seal } from '../../../core/design/components/seal';
import { arrowForwardIcon, contentCopyIcon, tagIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { StaggeredColumn } from '../../../core/design/motion/staggered-column';
import { useCopyTextWithNotice } from '../../../core/design/overlay/copy-text';
import { MascotView } from '../../../core/mascot/mascot-view';
import { useRouter } from '../../../core/router/context';
import { useWatch } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import { dataSetCredits } from './data-credits';
import { DataSetCard } from './data-set-card';

import styles from './about.module.css';

export const AboutPage = () => (
  <PageFrame>
    <BackLink fallback="/" />
    <StaggeredColumn gap={24}>
      <AboutHeaderCard />
      <RoadmapLinkCard />
      <DataAttribution />
      <Policies />
      <KumikoBand pattern="seigaiha" weight="hair" height={20} />
    </StaggeredColumn>
  </PageFrame>
);

function AboutHeaderCard() {
  const t = useText();
  return (
    <SurfaceCard radius={24}>
      <div className={styles.header}>
        <div className={styles.title}>
          <div>
            <Seal glyph="楽" size="medium" tone="spark" />
            <h1 tabIndex={-1}>{t('About Velunkora', 'Tentang Velunkora')}</h1>
          </div>
          <MascotView character="tsuru" state="greetWelcomeBack" size="md" />
        </div>
        <p>
          {t(
            'Same account and progress as Velunkora in a browser. Words you collect in the app show up on the web, and the other way round.',
            'Akun dan progresmu sama dengan Velunkora di browser. Kata yang kamu koleksi di aplikasi ini juga muncul di web, begitu pula sebaliknya.',
          )}
        </p>
        <AppVersionChip />
      </div>
    </SurfaceCard>
  );
}

function AppVersionChip() {
  const t = useText();
  const copyTextWithNotice = useCopyTextWithNotice();
  const { version, buildNumber } = useWatch(clientIdentityProvider);
  if (buildNumber === 0) {
    return <p className={styles.noVersion}>{t('Version not readable', 'Versi tidak terbaca')}</p>;
  }
  const text = `Build ${version} (${buildNumber})`;
  return (
    <Pressable feel="chip" className={styles.version} onTap={() => void copyTextWithNotice(text)}>
      <Icon of={tagIcon} size={14} />
      {text}
      <Icon of={contentCopyIcon} size={14} />
    </Pressable>
  );
}

function RoadmapLinkCard() {
  const t = useText();
  const router = useRouter();
  return (
    <Card onTap={() => void router.push('/roadmap')}>
      <span className={styles.roadmap}>
        <Seal glyph="道" size="medium" tone="accent" filled />
        <span>
          <small>{t('Roadmap', 'Peta jalan')}</small>
          {t('Where Velunkora goes next', 'Ke mana Velunkora melangkah')}
        </span>
        <Icon of={arrowForwardIcon} size={24} />
      </span>
    </Card>
  );
}

function DataAttribution() {
  const t = useText();
  return (
    <section className={styles.section}>
      <OverlineLabel text={t('Data attribution', 'Atribusi data')} />
      <div className={styles.credits}>
        {dataSetCredits.map((credit) => (
          <DataSetCard key={credit.id} credit={credit} />
        ))}
      </div>
    </section>
  );
}

const policyLinks = [
  {
    glyph: '護',
    tone: 'vermilion',
    title: both('Privacy Policy', 'Kebijakan Privasi'),
    path: '/legal/privacy',
  },
  {
    glyph: '約',
    tone: 'vermilion',
    title: both('Terms of Service', 'Ketentuan Layanan'),
    path: '/legal/terms',
  },
  {
    glyph: '返',
    tone: 'vermilion',
    title: both('Refund Policy', 'Kebijakan Refund'),
    path: '/legal/refund',
  },
  {
    glyph: '源',
    tone: 'ink',
    title: both('Open-source licenses', 'Lisensi sumber terbuka'),
    path: '/about/licences',
  },
] as const;

function Policies() {
  const t = useText();
  const router = useRouter();
  return (
    <section className={styles.section}>
      <OverlineLabel text={t('Policies', 'Kebijakan')} />
      <List>
        {policyLinks.map(({ glyph, tone, title, path }) => (
          <ListRow
            key={path}
            leading={<Seal glyph={glyph} tone={tone} filled />}
            title={t(title)}
            onTap={() => void router.push(path)}
          />
        ))}
      </List>
    </section>
  );
}
