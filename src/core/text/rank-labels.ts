import type { RankTier, Subrank } from '../models/rank-ladder';
import { both, type Both } from './language';

const leagueNames: Readonly<Record<Subrank, Both>> = {
  bronze: both('Bronze', 'Perunggu'),
  silver: both('Silver', 'Perak'),
  gold: both('Gold', 'Emas'),
  platinum: both('Platinum', 'Platinum'),
  diamond: both('Diamond', 'Berlian'),
  master: both('Master', 'Master'),
  apex: both('Apex', 'Apex'),
};

/** As in Gold II and Emas II. */
export function rankTierLabel({ league, division }: RankTier): Both {
  const { en, id } = leagueNames[league];
  return both(`${en} ${division}`.trim(), `${id} ${division}`.trim());
}
