import { JlptLevel } from '../../src/core/models/jlpt-level';
import { rankTierForRating, Subrank } from '../../src/core/models/rank-ladder';
import { isoText } from '../../src/core/records/time';
import type { MatchPlayer, MmrChange, VersusNews } from '../../src/features/play/live/wire';
import type { Told } from '../shared/reply';
import type { Learner, World } from '../shared/world';
import { Progress } from '../study/progress';
import type { MatchOutcome, PlayedMatch } from './match';
import type { LiveMode } from './rules';
import type { Player, Seat } from './seat';

/** What a learner has reached in matches. */
export interface Career {
  mmr: number;
  rankedPlayed: number;
  quickPlayed: number;
  /** The newest first, as the application reads them. */
  matches: readonly PlayedMatch[];
  favourites: readonly LiveMode[];
  xpToday: { readonly date: string; readonly xp: number };
}

export const placementMatches = 7;
export const quickMatchesForRanked = 10;

export const careerOf = (world: World, learner: Learner): Career =>
  world.part(learner, 'versus', () => ({
    mmr: 1000,
    rankedPlayed: 0,
    quickPlayed: 0,
    matches: [],
    favourites: [],
    xpToday: { date: '', xp: 0 },
  }));

export const isPlaced = ({ rankedPlayed }: Career): boolean => rankedPlayed >= placementMatches;
export const isRankedOpen = ({ quickPlayed }: Career): boolean =>
  quickPlayed >= quickMatchesForRanked;

/** No higher than Platinum I until a learner is placed. */
export const tierOf = ({ mmr }: Career): number => rankTierForRating(mmr).id;
const highestPlacement = 1799;

const careerFor = (world: World, { userId }: Player): Career | null => {
  const learner = world.learnerById(userId ?? '');
  return learner ? careerOf(world, learner) : null;
};

export const mayPlayRanked = (world: World, player: Player): boolean => {
  const career = careerFor(world, player);
  return career !== null && isRankedOpen(career);
};

export const favouritesOf = (world: World, player: Player): readonly LiveMode[] =>
  careerFor(world, player)?.favourites ?? [];

/** The better the league, the harder the questions: as hard as is fair for the weaker player. */
export function rankedLevelOf(world: World, players: readonly Player[]): JlptLevel {
  const ratings = players.map((player) => careerFor(world, player)?.mmr ?? 0);
  const league = Subrank.members.indexOf(rankTierForRating(Math.min(...ratings)).league);
  return JlptLevel.members[Math.min(league, JlptLevel.members.length - 1)] ?? 'n5';
}

/** Platinum IV: who has come so far may say what a series begins with. */
const favouritesFrom = 10;
export const mayPinModes = (career: Career): boolean =>
  isPlaced(career) && tierOf(career) >= favouritesFrom;

/** Keeps the match for everybody who played it. Gives what a ranked one did to their ratings. */
export function recordMatch(world: World, outcome: MatchOutcome): VersusNews | null {
  const { match } = outcome;
  if (!match.summary) return null;
  const { matchType, id } = match.terms;
  const endedAt = isoText(Date.now());
  const jlptLevel = match.terms.jlptLevel.toUpperCase();
  const players = match.summary.players?.map((player) =>
    isGone(world, player) ? { ...player, displayName: '' } : player,
  );
  const summary: PlayedMatch = { ...match.summary, players, endedAt, jlptLevel };
  for (const seat of match.seats) {
    const learner = world.learnerById(seat.player.userId ?? '');
    if (!learner) continue;
    const career = careerOf(world, learner);
    career.matches = [summary, ...career.matches].slice(0, 200);
    if (seat.hasLeft) continue;
    if (matchType === 'quick') career.quickPlayed++;
    if (seat.hasAnswered) earn(world, learner, career, seat === outcome.winner ? 15 : 5);
  }
  return matchType === 'ranked' ? { matchId: id, players: rate(world, outcome) } : null;
}

/** They have deleted their account while the match went on. */
const isGone = (world: World, { isBot, userId }: Told<MatchPlayer>): boolean =>
  !isBot && typeof userId === 'string' && !world.learnerById(userId);

function earn(world: World, learner: Learner, career: Career, xp: number): void {
  new Progress(world, learner).report({ xpEarned: xp });
  career.xpToday = { date: today(), xp: xpTodayOf(career) + xp };
}

export const xpTodayOf = ({ xpToday: { date, xp } }: Career): number => (date === today() ? xp : 0);
const today = () => isoText(Date.now()).slice(0, 10);

/** As in chess: who beats a better player gains more. */
function rate(world: World, { match, winner }: MatchOutcome): readonly RatingReply[] {
  const careers = match.seats.map((seat) => ({ seat, career: careerFor(world, seat.player) }));
  const before = careers.map(({ career }) => career?.mmr ?? 1000);
  return careers.flatMap(({ seat, career }, index) =>
    career ? [rated(seat, career, { winner, rival: before[1 - index] ?? 1000 })] : [],
  );
}

type RatingReply = Told<MmrChange, 'calibrationMatchesPlayed' | 'calibrationRequired'>;

function rated(
  seat: Seat,
  career: Career,
  { winner, rival }: { winner: Seat | null; rival: number },
): RatingReply {
  const oldMmr = career.mmr;
  const expected = 1 / (1 + 10 ** ((rival - oldMmr) / 400));
  const result = winner === null ? 0.5 : winner === seat ? 1 : 0;
  const weight = isPlaced(career) ? 32 : 64;
  const reached = Math.round(oldMmr + weight * (result - expected));
  career.rankedPlayed++;
  career.mmr = isPlaced(career) ? reached : Math.min(reached, highestPlacement);
  return {
    userId: seat.player.userId,
    oldMmr,
    newMmr: career.mmr,
    delta: career.mmr - oldMmr,
    newTier: tierOf(career),
    calibrating: !isPlaced(career),
    calibrationMatchesPlayed: Math.min(career.rankedPlayed, placementMatches),
    calibrationRequired: placementMatches,
  };
}
