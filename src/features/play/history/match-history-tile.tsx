import { Fragment } from 'react';

import { ListRow } from '../../../core/design/components/card';
import {
  arrowDownwardIcon,
  arrowUpwardIcon,
  removeIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { formatCount } from '../../../core/text/format';
import { both, useText, useUiLocale } from '../../../core/text/language';
import type { MatchSummary } from '../live/wire';
import { endingOf, roundsWon } from '../match/endings';
import { versusModeLabel } from '../versus/modes';

import styles from './match-history.module.css';

const outcomes = {
  win: [arrowUpwardIcon, both('Win', 'Menang')],
  loss: [arrowDownwardIcon, both('Loss', 'Kalah')],
  draw: [removeIcon, both('Draw', 'Seri')],
} as const;

export function MatchHistoryTile({ match, accountId }: { match: MatchSummary; accountId: string }) {
  const t = useText();
  const locale = useUiLocale();
  const ending = endingOf(match, accountId);
  const [icon, outcome] = outcomes[ending];
  return (
    <ListRow
      leading={
        <span className={styles.outcome} data-ending={ending}>
          <Icon of={icon} size={24} />
        </span>
      }
      title={
        <>
          {t(outcome)}{' '}
          {match.mode && <span className={styles.mode}>{t(versusModeLabel(match.mode))}</span>}
        </>
      }
      caption={
        <>
          {match.isSeries && `${t(roundsWon)}: `}
          {match.players.map(({ displayName, score, hasLeft }, place) => (
            <Fragment key={place}>
              {place > 0 && ' \u00a0'}
              <bdi>{displayName}</bdi> {formatCount(score, locale)}{' '}
              {hasLeft && t('(left)', '(keluar)')}
            </Fragment>
          ))}
        </>
      }
    />
  );
}
