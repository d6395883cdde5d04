import { LabelChip } from '../../../core/design/components/badges';
import { Card } from '../../../core/design/components/card';
import { BannerSection, NorenBanner } from '../../../core/design/components/noren-banner';
import { ProgressBar } from '../../../core/design/components/progress-bar';
import { languageJapaneseKanaIcon } from '../../../core/design/icons/catalogue';
import { cssColor } from '../../../core/design/theme/color';
import { jlptLevelColor } from '../../../core/design/theme/level-colors';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { formatCount } from '../../../core/text/format';
import { useText, useUiLocale } from '../../../core/text/language';
import type { HomeKana, HomeKanaCount, HomeLevelStat, HomeSummary } from '../data/home-summary';
import { Counted } from './counted';
import { HomeLinkCard } from './link-card';

import styles from './progress-section.module.css';

export function HomeProgressSection({ summary: { stats, kana } }: { summary: HomeSummary }) {
  const t = useText();
  const levels = stats?.levelStats ?? [];
  return (
    <BannerSection banner={<NorenBanner title={t('Your progress', 'Progres belajar')} />}>
      {levels.length > 0 && <LevelCard levels={levels} />}
      {kana && <KanaCard kana={kana} />}
    </BannerSection>
  );
}

const shareOf = (done: number, total: number) => (total > 0 ? done / total : 0);

function LevelCard({ levels }: { levels: readonly HomeLevelStat[] }) {
  const locale = useUiLocale();
  return (
    <Card>
      <div className={styles.levels}>
        {levels.map(({ level, collected, total }) => (
          <div key={level} className={styles.level}>
            <LabelChip level={level} />
            <ProgressBar
              value={shareOf(collected, total)}
              label={JlptLevel.wire[level]}
              color={cssColor(jlptLevelColor(level))}
            />
            <Counted figure="levels" instead={`–/${formatCount(total, locale)}`}>
              <span>
                {formatCount(collected, locale)}/{formatCount(total, locale)}
              </span>
            </Counted>
          </div>
        ))}
      </div>
    </Card>
  );
}

function KanaCard({ kana: { hiragana, katakana } }: { kana: HomeKana }) {
  const t = useText();
  const router = useRouter();
  if (hiragana.total + katakana.total <= 0) {
    return (
      <HomeLinkCard
        look="quiet"
        icon={languageJapaneseKanaIcon}
        title={t('Kana Progress', 'Progres Kana')}
        caption={t(
          'Learn hiragana and katakana from zero',
          'Pelajari hiragana dan katakana dari nol',
        )}
        onTap={() => router.go(to('/kana'))}
      />
    );
  }
  return (
    <Card>
      <div className={styles.levels}>
        <HomeKanaRow label="Hiragana" count={hiragana} />
        <HomeKanaRow label="Katakana" count={katakana} />
      </div>
    </Card>
  );
}

function HomeKanaRow({
  label,
  count: { mastered, total },
}: {
  label: string;
  count: HomeKanaCount;
}) {
  const t = useText();
  return (
    <div>
      <p className={styles.kana}>
        <b>{label}</b>
        <span>
          {mastered}/{total} {t('mastered', 'dikuasai')}
        </span>
      </p>
      <ProgressBar value={shareOf(mastered, total)} label={label} />
    </div>
  );
}
