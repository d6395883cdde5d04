import { CountUpNumber } from '../../../core/design/components/numbers';
import { favoriteFillIcon, favoriteIcon, wifiOffIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { counted } from '../../../core/text/format';
import { useText } from '../../../core/text/language';
import type { MatchPlayer } from '../live/wire';
import { isLearner } from './players';

import styles from './player-chip-row.module.css';

/** Who plays, and how they stand. The learner's own column is the only one in colour. */
export const PlayerChipRow = ({
  players,
  accountId,
}: {
  players: readonly MatchPlayer[];
  accountId: string | null;
}) => (
  <ul className={styles.board} data-many={players.length > 4}>
    {players.map((player, index) => (
      <PlayerChip
        key={index}
        player={player}
        isMe={accountId !== null && isLearner(player, accountId)}
      />
    ))}
  </ul>
);

function PlayerChip({ player, isMe }: { player: MatchPlayer; isMe: boolean }) {
  const t = useText();
  const { displayName, connected, score, lives } = player;
  return (
    <li data-mine={isMe}>
      <span className={styles.name}>
        {!connected && <Icon of={wifiOffIcon} size={12} label={t('Not connected', 'Terputus')} />}
        <span>{isMe ? t('You', 'Kamu') : displayName}</span>
      </span>
      <CountUpNumber value={score} />
      {lives !== null && <Lives count={Math.min(3, lives)} />}
    </li>
  );
}

function Lives({ count }: { count: number }) {
  const t = useText();
  return (
    <span className={styles.lives}>
      <span className="visually-hidden">
        {t(counted(count, 'life', 'lives'), `${count} nyawa`)}
      </span>
      {[0, 1, 2].map((place) => (
        <Icon key={place} of={place < count ? favoriteFillIcon : favoriteIcon} size={12} />
      ))}
    </span>
  );
}
