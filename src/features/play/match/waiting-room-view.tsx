import { ListRow, List } from '../../../core/design/components/card';
import { LoadingStateView } from '../../../core/design/components/states';
import { StudySheet } from '../../../core/design/components/study-sheet';
import {
  checkCircleFillIcon,
  radioButtonUncheckedIcon,
  wifiOffIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useText } from '../../../core/text/language';
import type { MatchState } from '../live/match-state';
import type { MatchPlayer } from '../live/wire';
import { liveModes, roomFor, type LiveMode } from '../versus/modes';
import { isLearner } from './players';

import styles from './match.module.css';

export function WaitingRoomView({
  state: { inviteCode, players, mode, tournamentId },
  accountId,
}: {
  state: MatchState;
  accountId: string | null;
}) {
  const t = useText();
  if (players.length === 0) return <LoadingStateView label={t('Loading...', 'Memuat...')} />;
  return (
    <div className={styles.room}>
      {inviteCode && (
        <InviteCodeBlock code={inviteCode} mode={liveModes.find((one) => one === mode)} />
      )}
      <List>
        {players.map((player, index) => (
          <WaitingPlayer key={index} player={player} isMe={isLearner(player, accountId)} />
        ))}
      </List>
      {tournamentId !== null && players.length === 1 && (
        <p className={styles.small}>
          {t(
            "Your opponent isn't here yet. Feel free to look around. We'll call you.",
            'Lawanmu belum datang. Kamu boleh lihat-lihat dulu, nanti kamu dipanggil.',
          )}
        </p>
      )}
    </div>
  );
}

function WaitingPlayer({ player, isMe }: { player: MatchPlayer; isMe: boolean }) {
  const t = useText();
  const { ready, displayName, connected } = player;
  const isReady = ready && connected;
  return (
    <ListRow
      title={<span className={isMe ? styles.mine : undefined}>{displayName}</span>}
      caption={
        !connected
          ? t('Not connected', 'Terputus')
          : ready
            ? t('Ready', 'Siap')
            : t('Not ready', 'Belum siap')
      }
      trailing={
        <span className={isReady ? styles.ready : styles.notReady}>
          <Icon of={connected ? markOf(ready) : wifiOffIcon} size={24} />
        </span>
      }
    />
  );
}

const markOf = (isReady: boolean) => (isReady ? checkCircleFillIcon : radioButtonUncheckedIcon);

/** In squares, to be read out over the phone; one text, to be copied. */
function InviteCodeBlock({ code, mode }: { code: string; mode: LiveMode | undefined }) {
  const t = useText();
  return (
    <div className={styles.invitation}>
      <StudySheet>
        <p className={styles.codeLabel}>{t('Invite code', 'Kode undangan')}</p>
        <p className={styles.code}>
          {Array.from(code, (sign, place) => (
            <span key={place}>{sign}</span>
          ))}
        </p>
        {mode && <p className={styles.codeLabel}>{t(roomFor(mode))}</p>}
      </StudySheet>
    </div>
  );
}
