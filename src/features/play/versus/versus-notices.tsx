import { Button } from '../../../core/design/components/button';
import { Card } from '../../../core/design/components/card';
import { ComesIntoSight, StaysInSight } from '../../../core/design/components/in-sight';
import { Note } from '../../../core/design/components/note';
import {
  blockIcon,
  scheduleIcon,
  timerIcon,
  wifiOffIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { to } from '../../../core/places';
import { clockProvider } from '../../../core/platform/clock';
import { usePassingTime } from '../../../core/platform/passing-time';
import type { Time } from '../../../core/records/time';
import { useRouter } from '../../../core/router/context';
import { useWatch } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import type { QueueState } from '../live/queue-controller';
import type { VersusError } from '../live/wire';
import { searchEnded } from './match-call';
import { isTransientVersusError, versusErrorText } from './refusal-texts';

import styles from './versus.module.css';

/**
 * What stands in the way of a match, or waits for the learner. Only a short word stays beside what was pressed.
 * What lasts has its place on the page and covers nothing there, so the page goes to it.
 */
export function VersusNotices({ queue }: { queue: QueueState }) {
  const { activity, isCut, isCalled, isAlone, lastError } = queue;
  const { matchId, penaltyUntil, timedOut } = queue;
  const now = useWatch(clockProvider).now();
  const isWaitedFor = activity === 'inMatch' && matchId && !isCalled;
  const isPenalized = penaltyUntil !== null && penaltyUntil > now;
  const refusal = lastError && <VersusErrorBanner error={lastError} isAlone={isAlone} />;
  /** Then it stands with its reason. */
  const isExplained =
    (lastError?.code === 'alreadyInMatch' && isWaitedFor) ||
    (lastError?.code === 'penalized' && isPenalized);
  return (
    <>
      <StaysInSight>{isCut ? <ConnectionLostNotice /> : !isExplained && refusal}</StaysInSight>
      {(isWaitedFor || isPenalized || timedOut) && (
        <ComesIntoSight key={isExplained ? 'refused' : 'known'}>
          <div className={styles.notices}>
            {isExplained && refusal}
            {timedOut && <SearchEndedNotice />}
            {isWaitedFor && <MatchInProgressCard matchId={matchId} isAlone={isAlone} />}
            {isPenalized && <PenaltyCooldownNotice until={penaltyUntil} />}
          </div>
        </ComesIntoSight>
      )}
    </>
  );
}

function ConnectionLostNotice() {
  const t = useText();
  return (
    <Note tone="warn" icon={wifiOffIcon} title={t('Connection lost', 'Koneksi terputus')}>
      {t('Reconnecting...', 'Menyambungkan kembali...')}
    </Note>
  );
}

function VersusErrorBanner({
  error,
  isAlone,
}: Pick<QueueState, 'isAlone'> & { error: VersusError }) {
  const t = useText();
  const text = t(versusErrorText(error, isAlone));
  if (isTransientVersusError(error)) {
    return (
      <p className={styles.quiet}>
        <Icon of={scheduleIcon} size={16} />
        {text}
      </p>
    );
  }
  return (
    <Note tone="danger" icon={blockIcon} title={t("That didn't go through", 'Belum berhasil')}>
      {text}
    </Note>
  );
}

function SearchEndedNotice() {
  const t = useText();
  return (
    <Note tone="muted" icon={timerIcon} title={t(searchEnded)}>
      {t(
        'Nobody else was searching for 5 minutes. Search again, or start a bot match right away.',
        'Selama 5 menit tidak ada pemain lain yang mencari lawan. Cari lagi, atau langsung mulai Lawan Bot.',
      )}
    </Note>
  );
}

function PenaltyCooldownNotice({ until }: { until: Time }) {
  const t = useText();
  const clock = useWatch(clockProvider);
  const now = usePassingTime(() => clock.now(), until);
  if (now >= until) return null;
  const minutes = Math.floor((until - now) / 60_000) + 1;
  return (
    <Note tone="muted" icon={timerIcon}>
      {t(
        `Matchmaking reopens in ${minutes} min. Bot Match and Custom Room still work.`,
        `Pencarian lawan terbuka lagi dalam ${minutes} menit. Lawan Bot dan Ruang Kustom tetap bisa dimainkan.`,
      )}
    </Note>
  );
}

function MatchInProgressCard({
  matchId,
  isAlone,
}: Pick<QueueState, 'isAlone'> & { matchId: string }) {
  const t = useText();
  const router = useRouter();
  const [title, text] = isAlone ? openRoom : runningMatch;
  return (
    <Card edge="accent">
      <div className={styles.waiting}>
        <h2>{t(title)}</h2>
        <p>{t(text)}</p>
        <Button wide onTap={() => router.go(to('/play/versus/:matchId', { matchId }))}>
          {t('Rejoin', 'Gabung lagi')}
        </Button>
      </div>
    </Card>
  );
}

const openRoom = [
  both('Your waiting room is open', 'Ruang tunggumu masih terbuka'),
  both(
    "Nobody else is here yet. Feel free to look around. We'll call you.",
    'Belum ada yang datang. Kamu boleh lihat-lihat dulu, nanti kamu dipanggil.',
  ),
] as const;
const runningMatch = [
  both('You have a match in progress', 'Ada pertandinganmu yang masih berjalan'),
  both(
    "If you don't come back soon, you're out of the match.",
    'Kalau tidak segera kembali, kamu keluar dari pertandingan.',
  ),
] as const;
