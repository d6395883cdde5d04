import { enumeration } from '../../../core/records/enumeration';
import type { OneOf } from '../../../core/records/kinds';
import { both, type Both } from '../../../core/text/language';

export const VersusMode = enumeration('VersusMode', {
  speedQuiz: 'SPEED_QUIZ',
  kanaBlitz: 'KANA_BLITZ',
  vocabShowdown: 'VOCAB_SHOWDOWN',
  readingSprint: 'READING_SPRINT',
  sentenceBuilder: 'SENTENCE_BUILDER',
  particleWar: 'PARTICLE_WAR',
  weeklyTournament: 'WEEKLY_TOURNAMENT',
});
export type VersusMode = OneOf<typeof VersusMode>;

const labels: Readonly<Record<VersusMode, Both>> = {
  speedQuiz: both('Speed Quiz', 'Speed Quiz'),
  kanaBlitz: both('Kana Blitz', 'Kana Blitz'),
  vocabShowdown: both('Vocab Showdown', 'Vocab Showdown'),
  readingSprint: both('Reading Sprint', 'Reading Sprint'),
  sentenceBuilder: both('Sentence Builder', 'Sentence Builder'),
  particleWar: both('Particle War', 'Particle War'),
  weeklyTournament: both('Weekly Tournament', 'Turnamen Mingguan'),
};

export const versusModeLabel = (mode: VersusMode): Both => labels[mode];

/** The modes of live matches, with how many can play at most. */
export const mostPlayers = {
  speedQuiz: 2,
  kanaBlitz: 4,
  vocabShowdown: 3,
  readingSprint: 4,
  sentenceBuilder: 2,
  particleWar: 6,
} as const satisfies { readonly [mode in VersusMode]?: number };
export type LiveMode = keyof typeof mostPlayers;
export const liveModes = Object.keys(mostPlayers) as readonly LiveMode[];

export function roomFor(mode: LiveMode): Both {
  const most = mostPlayers[mode];
  return most === 2
    ? both('For 2 players', 'Untuk 2 pemain')
    : both(`Up to ${most} players`, `Sampai ${most} pemain`);
}
