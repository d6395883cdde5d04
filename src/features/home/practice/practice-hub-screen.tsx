import { useChosenLevel, useIsBeginner } from '../../../core/account/chosen-level';
import { ReadingView, useKeptFresh, useRefresh } from '../../../core/data/status/reading-view';
import { Pill } from '../../../core/design/components/badges';
import { GlyphCard, GlyphCards } from '../../../core/design/components/glyph-card';
import { LevelFilterStrip } from '../../../core/design/components/level-filter';
import { BannerSection, NorenBanner } from '../../../core/design/components/noren-banner';
import { PageFrame, PageHeader } from '../../../core/design/components/page-frame';
import { PullToRefresh } from '../../../core/design/components/pull-to-refresh';
import { LoadingStateView } from '../../../core/design/components/states';
import { boltIcon } from '../../../core/design/icons/catalogue';
import { to } from '../../../core/places';
import { GuestPracticeBanner } from '../../../core/practice/guest-notices';
import { useRouter } from '../../../core/router/context';
import { useText } from '../../../core/text/language';
import { practiceHubControllerProvider, type PracticeHub } from './practice-hub';
import { practiceTools, type PracticeTool, type ToolCount } from './practice-tools';

import styles from './practice-hub.module.css';

/** Every practice tool, and how much there is to do with it. */
export function PracticeHubScreen() {
  const t = useText();
  const refresh = useRefresh(practiceHubControllerProvider);
  useKeptFresh(practiceHubControllerProvider);
  return (
    <PullToRefresh onRefresh={refresh}>
      <PageFrame width="wide">
        <PageHeader
          title={t('Practice hub', 'Pusat latihan')}
          subtitle={t(
            'What is open to you right now, and what each tool is for.',
            'Yang bisa kamu buka sekarang, dan gunanya masing-masing.',
          )}
          caption="練習"
          icon={boltIcon}
        />
        <ReadingView
          of={practiceHubControllerProvider}
          skeleton={<LoadingStateView label={t('Loading...', 'Memuat...')} />}
        >
          {(hub) => <PracticeHubBody hub={hub} />}
        </ReadingView>
      </PageFrame>
    </PullToRefresh>
  );
}

function PracticeHubBody({ hub }: { hub: PracticeHub }) {
  const t = useText();
  const router = useRouter();
  const isBeginner = useIsBeginner();
  const [first = 'n5'] = hub.allowedLevels;
  const [level, choose] = useChosenLevel((last) =>
    hub.allowedLevels.includes(last) ? last : first,
  );
  return (
    <div className={styles.hub}>
      {!hub.authenticated && <GuestPracticeBanner onSignIn={() => router.go(to('/auth/login'))} />}
      <LevelFilterStrip level={level} onSelect={choose} />
      <BannerSection banner={<NorenBanner title={t('Every tool', 'Semua alat')} subtitle="道具" />}>
        <GlyphCards>
          {practiceTools(hub, level, isBeginner).map((tool) => (
            <PracticeToolCard key={tool.route} tool={tool} />
          ))}
        </GlyphCards>
      </BannerSection>
    </div>
  );
}

function PracticeToolCard({ tool }: { tool: PracticeTool }) {
  const t = useText();
  const router = useRouter();
  const { route, glyph, icon, title, description, count } = tool;
  return (
    <GlyphCard
      glyph={glyph}
      icon={icon}
      title={t(title)}
      caption={t(description)}
      look={count?.kind === 'due' ? 'raised' : 'plain'}
      trailing={count && <ToolCountPill count={count} />}
      onTap={() => router.go(route)}
    />
  );
}

function ToolCountPill({ count: { text, label, kind } }: { count: ToolCount }) {
  const t = useText();
  return (
    <>
      <span aria-hidden="true">
        <Pill tone={kind === 'due' ? 'warn' : 'accent'}>{t(text)}</Pill>
      </span>
      <span className="visually-hidden">{t(label)}</span>
    </>
  );
}
