import { accountIdOf } from '../../../core/account/account';
import { sessionProvider } from '../../../core/account/session';
import { useKeptFresh } from '../../../core/data/status/reading-view';
import { Button } from '../../../core/design/components/button';
import { List } from '../../../core/design/components/card';
import { errorCopyFor } from '../../../core/design/error-copy';
import {
  boltIcon,
  groupAddIcon,
  militaryTechIcon,
  smartToyIcon,
  tuneIcon,
} from '../../../core/design/icons/catalogue';
import { useOverlays } from '../../../core/design/overlay/overlays';
import type { JlptLevel } from '../../../core/models/jlpt-level';
import { useWatch } from '../../../core/state/react';
import { counted } from '../../../core/text/format';
import { both, useText } from '../../../core/text/language';
import { versusQuotaProvider } from '../data/versus-quota';
import { FavoriteModesSheet } from '../favourites/favorite-modes-sheet';
import type { QueueController, QueueState } from '../live/queue-controller';
import { InviteCodeField } from './invite-code-field';
import { ModeCard } from './mode-card';
import { roomFor, type LiveMode } from './modes';

import styles from './versus.module.css';

interface StartProps {
  readonly mode: LiveMode;
  readonly level: JlptLevel;
  readonly queue: QueueController;
  readonly asked: QueueState['asked'];
}

/** The four ways into a match. A guest has one. */
export function MatchStartPanel(props: StartProps) {
  const isSignedIn = useWatch(sessionProvider, (session) => accountIdOf(session) !== null);
  return isSignedIn ? <LearnersWays {...props} /> : <GuestsWay {...props} />;
}

function GuestsWay({ mode, level, queue, asked }: StartProps) {
  const t = useText();
  return (
    <ModeCard
      isFirst
      icon={smartToyIcon}
      title={t('Bot Match', 'Lawan Bot')}
      description={t(
        'Bot matches work without an account. Sign in to play against other people.',
        'Pertandingan Lawan Bot bisa dimulai tanpa akun. Masuk untuk melawan pemain lain.',
      )}
      busy={asked === 'bot'}
      onTap={() => queue.startBotMatch(mode, level)}
    />
  );
}

function LearnersWays({ mode, level, queue, asked }: StartProps) {
  const t = useText();
  return (
    <>
      <List>
        <ModeCard
          isFirst
          icon={boltIcon}
          title={t('Quick Match', 'Tanding Cepat')}
          description={t(
            'A random mode at the level you picked, against another player, or a bot if nobody is there. The result leaves your MMR alone.',
            'Mode acak di level pilihanmu, melawan pemain lain, atau bot kalau tidak ada yang menunggu. Hasilnya tidak mengubah MMR.',
          )}
          busy={asked === 'quick'}
          onTap={() => queue.joinQueue(level, false)}
        />
        <RankedCard busy={asked === 'ranked'} onTap={() => queue.joinQueue(level, true)} />
        <ModeCard
          icon={smartToyIcon}
          title={t('Bot Match', 'Lawan Bot')}
          description={t(
            'Starts right away, in the mode and level you picked.',
            'Langsung mulai, dengan mode dan level yang kamu pilih.',
          )}
          busy={asked === 'bot'}
          onTap={() => queue.startBotMatch(mode, level)}
        />
        <ModeCard
          icon={groupAddIcon}
          title={t('Custom Room', 'Ruang Kustom')}
          description={`${t(roomFor(mode))}. ${t(shareCode)}`}
          busy={asked === 'room'}
          onTap={() => queue.openRoom(mode, level)}
        />
      </List>
      <InviteCodeField busy={asked === 'code'} onJoin={(code) => queue.joinByInviteCode(code)} />
      <FavouritesButton />
    </>
  );
}

const shareCode = both('Share the room code with friends.', 'Bagikan kode ruangnya ke teman.');

function FavouritesButton() {
  const t = useText();
  const overlays = useOverlays();
  const open = () =>
    overlays.sheet<void>(t('Favorite modes', 'Mode favorit'), (close) => (
      <FavoriteModesSheet onSaved={close} />
    ));
  return (
    <div className={styles.favourites}>
      <Button look="plain" icon={tuneIcon} onTap={() => void open()}>
        {t('Choose a mode', 'Pilih mode')}
      </Button>
    </div>
  );
}

function RankedCard({ busy, onTap }: { busy: boolean; onTap: () => void }) {
  const t = useText();
  const { known, failure } = useWatch(versusQuotaProvider);
  useKeptFresh(versusQuotaProvider); // a match has perhaps been played meanwhile
  const quota = known?.value;
  const isOpen = quota?.rankedUnlocked === true;
  const description = failure
    ? errorCopyFor(failure).title
    : quota && !isOpen
      ? opensAfter(Math.max(0, quota.requiredQuickMatches - quota.completedQuickMatches))
      : rankedSeries;
  return (
    <ModeCard
      icon={militaryTechIcon}
      title="Ranked"
      description={t(description)}
      busy={busy}
      onTap={isOpen ? onTap : undefined}
    />
  );
}

const rankedSeries = both(
  'A best-of-3 series against one player. The result moves your MMR up or down. Its questions follow your tier.',
  'Rangkaian best-of-3 melawan satu pemain. Hasilnya menaikkan atau menurunkan MMR-mu. Soalnya dipilih sesuai tier-mu.',
);
const opensAfter = (matches: number) =>
  both(
    `Ranked opens after ${counted(matches, 'Quick Match', 'Quick Matches')}.`,
    `Ranked terbuka setelah ${matches} Tanding Cepat.`,
  );
