import { Button } from '../../core/design/components/button';
import { KumikoBand } from '../../core/design/components/kumiko-band';
import { LevelFilterStrip } from '../../core/design/components/level-filter';
import { Note } from '../../core/design/components/note';
import { percentFromFraction } from '../../core/design/components/score';
import { Segments } from '../../core/design/components/segments';
import { StatTile } from '../../core/design/components/stat-tile';
import { bookmarkIcon, flagIcon } from '../../core/design/icons/catalogue';
import { GuestPracticeBanner } from '../../core/practice/guest-notices';
import { useText } from '../../core/text/language';
import { CollectedWordsSection } from './collected-words-section';
import type { DiscoveryDifficulty } from './data/difficulty';
import type { DiscoveryController } from './discovery-controller';
import { DiscoverySlotView } from './discovery-slot-view';
import type { DiscoveryState } from './discovery-state';

import styles from './discovery.module.css';

export interface DiscoveryVisit {
  readonly state: DiscoveryState;
  readonly discovery: DiscoveryController;
  readonly isGuest: boolean;
  /** A guest has looked up all the words that there are for guests. */
  readonly isAtLimit: boolean;
  readonly openEntry: (wordId: number) => void;
  readonly onSignIn: () => void;
}

/** The question stands first, so that its answers are in reach; what the next search uses is below. */
export function DiscoveryBody(visit: DiscoveryVisit) {
  const { state, discovery, isGuest, isAtLimit, openEntry, onSignIn } = visit;
  const t = useText();
  const { ledger } = state;
  return (
    <div className={styles.body}>
      <DiscoverySlotView {...visit} />
      {isAtLimit && <GuestLimitPane onSignIn={onSignIn} />}
      <KumikoBand pattern="asanoha" weight="hair" height={20} />
      <DiscoverySetupPane state={state} discovery={discovery} />
      <DiscoveryStatsStrip state={state} />
      <CollectedWordsSection words={ledger.collected} openEntry={openEntry} />
      {ledger.answered + ledger.searches > 0 && (
        <Button look="plain" onTap={() => discovery.finishDiscovery()}>
          {t('Finish', 'Selesai')}
        </Button>
      )}
      {isGuest && !isAtLimit && (
        <>
          <DiscoveryGuestNote />
          <GuestPracticeBanner onSignIn={onSignIn} />
        </>
      )}
    </div>
  );
}

function DiscoverySetupPane({ state, discovery }: Pick<DiscoveryVisit, 'state' | 'discovery'>) {
  return (
    <div className={styles.setup}>
      <LevelFilterStrip
        showAll
        allSelected={state.level === null}
        onAll={() => discovery.setDiscoveryLevel(null)}
        level={state.level}
        onSelect={(level) => discovery.setDiscoveryLevel(level)}
      />
      <DifficultyPicker
        difficulty={state.difficulty}
        onSelect={(difficulty) => discovery.setDiscoveryDifficulty(difficulty)}
      />
    </div>
  );
}

function DifficultyPicker({
  difficulty,
  onSelect,
}: {
  difficulty: DiscoveryDifficulty;
  onSelect: (difficulty: DiscoveryDifficulty) => void;
}) {
  const t = useText();
  const label = t('Difficulty', 'Kesulitan');
  return (
    <div className={styles.difficulty}>
      <span>{label}</span>
      <Segments
        label={label}
        options={[
          { value: 'easy', label: t('Easy (4)', 'Mudah (4)') },
          { value: 'normal', label: 'Normal (6)' },
        ]}
        value={difficulty}
        onSelect={onSelect}
      />
    </div>
  );
}

export function DiscoveryGuestNote() {
  const t = useText();
  return (
    <Note tone="muted" icon={bookmarkIcon}>
      {t(
        "As a guest, your answers are graded but the words aren't kept. Sign in and the ones you get right go into your collection.",
        'Sebagai tamu, jawabanmu tetap dinilai, tapi katanya tidak disimpan. Masuk supaya kata yang kamu jawab benar masuk ke koleksi.',
      )}
    </Note>
  );
}

function GuestLimitPane({ onSignIn }: { onSignIn: () => void }) {
  const t = useText();
  return (
    <div className={styles.limit}>
      <Note
        icon={flagIcon}
        title={t("You've used a guest's three words", 'Tiga kata jatah tamu sudah habis')}
      >
        {t(
          'Sign in to keep searching, earn XP and save words to your collection.',
          'Masuk untuk lanjut mencari, mendapat XP, dan menyimpan kata ke koleksi.',
        )}
      </Note>
      <Button wide onTap={onSignIn}>
        {t('Sign in to save', 'Masuk untuk menyimpan progres')}
      </Button>
    </div>
  );
}

function DiscoveryStatsStrip({ state: { ledger } }: Pick<DiscoveryVisit, 'state'>) {
  const t = useText();
  if (ledger.answered === 0) return null;
  const tile = { size: 'small', align: 'center' } as const;
  return (
    <div className={styles.stats}>
      <StatTile
        {...tile}
        percent
        countUp
        value={percentFromFraction(ledger.accuracy)}
        label={t('Accuracy', 'Akurasi')}
      />
      {ledger.xpEarned > 0 && (
        <StatTile
          {...tile}
          countUp
          tone="spark"
          value={ledger.xpEarned}
          label={t('XP earned', 'XP didapat')}
        />
      )}
    </div>
  );
}
