import { Pips } from '../../../core/design/components/pips';
import { Seal } from '../../../core/design/components/seal';
import type { RankTier, Subrank } from '../../../core/models/rank-ladder';

import styles from './tier-mark.module.css';

const glyphs: Readonly<Record<Subrank, string>> = {
  bronze: '銅',
  silver: '銀',
  gold: '金',
  platinum: '白金',
  diamond: '金剛',
  master: '名人',
  apex: '頂点',
};
/** From the top down. */
const divisions = ['I', 'II', 'III', 'IV'];
const divisionsOf = (league: Subrank) => (league === 'platinum' || league === 'diamond' ? 4 : 3);

/** The league as a seal, and how far up in it. The name stands beside it. */
export const TierMark = ({ tier: { league, division } }: { tier: RankTier }) => (
  <span className={styles.mark}>
    <Seal glyph={glyphs[league]} size="large" tone="spark" tilt={0} />
    {division && (
      <Pips value={divisionsOf(league) - divisions.indexOf(division)} of={divisionsOf(league)} />
    )}
  </span>
);
