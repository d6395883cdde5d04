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

/** The modes of live matches, with how many can play. */
export const playersOfMode = {
  speedQuiz: '2-2',
  kanaBlitz: '2-4',
  vocabShowdown: '2-3',
  readingSprint: '2-4',
  sentenceBuilder: '2-2',
  particleWar: '2-6',
} as const satisfies { readonly [mode in VersusMode]?: string };
export type LiveMode = keyof typeof playersOfMode;
export const liveModes = Object.keys(playersOfMode) as readonly LiveMode[];
