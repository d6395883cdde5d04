import { enumeration } from '../records/enumeration';
import { int, optional, text, type OneOf } from '../records/kinds';
import { record } from '../records/record';

export const Subrank = enumeration('Subrank', [
  'bronze',
  'silver',
  'gold',
  'platinum',
  'diamond',
  'master',
  'apex',
]);
export type Subrank = OneOf<typeof Subrank>;

/** One step of ranked play. */
export class RankTier extends record('RankTier', {
  id: int,
  league: Subrank,
  /** From IV up to I; empty where the league has no divisions. */
  division: text,
  title: text,
  minRating: optional(int),
  /** The first rating that is too high. */
  maxRating: optional(int),
}) {}

type Step = readonly [
  league: Subrank,
  division: string,
  title: string,
  minRating: number | null,
  maxRating: number | null,
];

const steps: readonly Step[] = [
  ['bronze', 'III', 'Genin III', 800, 875],
  ['bronze', 'II', 'Genin II', 875, 950],
  ['bronze', 'I', 'Genin I', 950, 1050],
  ['silver', 'III', 'Chunin III', 1050, 1125],
  ['silver', 'II', 'Chunin II', 1125, 1200],
  ['silver', 'I', 'Chunin I', 1200, 1275],
  ['gold', 'III', 'Jonin III', 1275, 1350],
  ['gold', 'II', 'Jonin II', 1350, 1425],
  ['gold', 'I', 'Jonin I', 1425, 1500],
  ['platinum', 'IV', 'Tokujo IV', 1500, 1575],
  ['platinum', 'III', 'Tokujo III', 1575, 1650],
  ['platinum', 'II', 'Tokujo II', 1650, 1725],
  ['platinum', 'I', 'Tokujo I', 1725, 1800],
  ['diamond', 'IV', 'Kage IV', 1800, 1900],
  ['diamond', 'III', 'Kage III', 1900, 2000],
  ['diamond', 'II', 'Kage II', 2000, 2100],
  ['diamond', 'I', 'Kage I', 2100, 2200],
  ['master', '', 'Daimyo', 2200, null],
  ['apex', '', 'Shogun', null, null],
];

const ladder = steps.map(
  ([league, division, title, minRating, maxRating], index) =>
    new RankTier({ id: index + 1, league, division, title, minRating, maxRating }),
);

export function rankTierById(id: number): RankTier {
  const tier = ladder[id - 1];
  if (!tier) throw new RangeError(`Tier id out of range: ${id}`);
  return tier;
}

/** Never the highest tier: it is a list of people, which only the server knows. */
export function rankTierForRating(rating: number): RankTier {
  const reached = ladder.filter(({ minRating }) => minRating !== null && rating >= minRating);
  return reached.at(-1) ?? rankTierById(1);
}

/** For what the server sends: one unknown id must not break a page. */
export const knownRankTier = (id: number | null): RankTier | null => ladder[(id ?? 0) - 1] ?? null;
