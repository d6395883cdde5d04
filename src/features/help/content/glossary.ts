import type { GlossaryTerm } from '../reference/glossary-term';

/** In the order of the page. */
export const glossaryTerms: readonly GlossaryTerm[] = [
  {
    id: 'kana',
    group: 'japanese',
    article: 'learning-kana',
  },
  {
    id: 'kanji',
    group: 'japanese',
    article: 'dictionary',
  },
  {
    id: 'furigana',
    group: 'japanese',
    article: 'reading',
  },
  {
    id: 'romaji',
    group: 'japanese',
    article: 'reading',
  },
  {
    id: 'jlpt',
    group: 'japanese',
    article: 'tracks-explained',
  },
  {
    id: 'sense',
    group: 'japanese',
    article: 'dictionary',
  },
  {
    id: 'gloss',
    group: 'japanese',
    article: 'dictionary',
  },
  {
    id: 'srs',
    group: 'study',
    article: 'flashcards-srs',
  },
  {
    id: 'leech',
    group: 'study',
    article: 'flashcards-srs',
  },
  {
    id: 'xp',
    group: 'study',
    article: 'xp-streaks-goal',
  },
  {
    id: 'streak',
    group: 'study',
    article: 'xp-streaks-goal',
  },
  {
    id: 'assignment',
    group: 'study',
    article: 'doing-assignments-murid',
  },
  {
    id: 'mmr',
    group: 'competitive',
    article: 'calibration-mmr',
  },
  {
    id: 'tier',
    group: 'competitive',
    article: null,
  },
  {
    id: 'calibration',
    group: 'competitive',
    article: 'calibration-mmr',
  },
  {
    id: 'apex',
    group: 'competitive',
    article: 'leaderboard',
  },
  {
    id: 'klan',
    group: 'competitive',
    article: 'calibration-mmr',
  },
  {
    id: 'juku',
    group: 'juku',
    article: 'what-is-juku',
  },
  {
    id: 'sensei',
    group: 'juku',
    article: 'roles-without-confusion',
  },
  {
    id: 'murid',
    group: 'juku',
    article: 'joining-as-murid',
  },
  {
    id: 'verified-sensei',
    group: 'juku',
    article: 'becoming-sensei',
  },
  {
    id: 'staff',
    group: 'juku',
    article: 'roles-without-confusion',
  },
  {
    id: 'class-code',
    group: 'juku',
    article: 'joining-as-murid',
  },
  {
    id: 'consent',
    group: 'juku',
    article: 'what-your-sensei-can-see',
  },
];
