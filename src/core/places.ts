import type { ContainerStyle } from './models/design';
import { linker, matcher, type Place as RouterPlace } from './router/places';

/** All that the shell knows of a place. Its labels and icons come with the menus. */
interface Place extends RouterPlace {
  readonly style?: ContainerStyle;
  /** Only learners with an account can use it. */
  readonly forLearners?: true;
  /** The learner is in the middle of something there: no menu, and a question before they leave. */
  readonly isSession?: true;
  /** Others play there against the learner, who cannot look at anything else. */
  readonly isMatch?: true;
}

const classic = { style: 'classic' } as const;
const outside = { branch: -1 };
const home = { branch: 0 };
const learn = { branch: 1 };
const review = { branch: 2, ...classic };
const kana = { branch: 3, ...classic };
const play = { branch: 4, ...classic };
const hub = { motion: 'hub' } as const;
const immersive = { motion: 'immersive' } as const;
const forLearners = { ...home, forLearners: true } as const;
const session = { isSession: true } as const;

/**
 * Every place of the application, in matching order, without its screens: so every screen may link
 * to every other. A place whose pattern begins another's lies below it in the stack.
 */
export const places = {
  '/auth/login': outside,
  '/auth/callback': outside,
  '/auth/error': outside,
  '/auth/forgot-password': outside,
  '/auth/reset-password': outside,
  '/auth/verify-email': outside,

  '/': { ...home, ...hub, ...classic },
  '/about': home,
  '/about/licences': home,
  '/roadmap': home,
  '/legal/privacy': home,
  '/legal/terms': home,
  '/legal/refund': home,
  '/feedback': home,
  '/feedback/:id': home,
  '/daily-claim': { ...forLearners, ...classic },
  '/friends': forLearners,
  '/notifications': forLearners,
  '/collection': forLearners,
  '/practice': { ...home, ...classic },
  '/quiz': { ...home, ...immersive, ...classic },
  '/discovery': home,
  '/reading': { ...home, ...classic },
  '/reading/:id': { ...home, ...classic },
  '/translate': home,
  '/translate/:id': home,
  '/u/:username': home,
  '/dictionary': home,
  '/dictionary/kanji/:char': home,
  '/dictionary/:id': home,
  '/ocr': home,
  '/word-practice': { ...home, ...classic },
  '/word-practice/conquest': { ...home, ...classic, ...session },
  '/draw': { ...home, ...classic },
  '/draw/practice': { ...home, ...immersive, ...classic, ...session },
  '/speak': { ...home, ...classic },
  '/speak/practice': { ...home, ...classic, ...session },
  '/settings': forLearners,
  '/settings/account': forLearners,
  '/settings/appearance': forLearners,
  '/settings/audio': forLearners,
  '/settings/data': forLearners,
  '/settings/notifications': forLearners,
  '/settings/privacy': forLearners,
  '/settings/study': forLearners,
  '/settings/privacy/blocked': forLearners,
  '/juku': forLearners,
  '/juku/new': forLearners,
  '/juku/join/:code': forLearners,
  '/juku/invite/:token': forLearners,
  '/juku/:classId': forLearners,
  '/juku/:classId/assignments/:aid': forLearners,
  '/juku/:classId/students/:userId': forLearners,
  '/help': home,
  '/help/faq': home,
  '/help/glossary': home,
  '/help/handbook': home,
  '/help/whats-new': home,
  '/help/:category': home,
  '/help/:category/:slug': home,

  '/learn': { ...learn, ...hub },
  '/learn/lesson/:slug': { ...learn, ...immersive, ...session },
  '/learn/assessment/:id': { ...learn, ...immersive },
  '/learn/grammar': { ...forLearners, ...learn },
  '/learn/grammar/browse': { ...forLearners, ...learn },

  '/flashcard': { ...review, ...hub },
  '/flashcard/stats': review,

  '/kana': { ...kana, ...hub },

  '/play': { ...play, ...hub },
  '/play/challenge': play,
  '/play/challenge/:id': { ...play, ...session },
  '/play/leaderboard': play,
  '/play/tournament': play,
  '/play/tournament/:id': play,
  '/play/versus': play,
  '/play/versus/history': play,
  '/play/versus/:matchId': { ...play, ...session, isMatch: true },
  '/play/calibration': play,
} as const satisfies { readonly [pattern: string]: Place };

export type Pattern = keyof typeof places;

const pagesAt = matcher(places);

/** What is known of the place that a path leads to; undefined where it leads nowhere. */
export const placeAt = (path: string): Place | undefined =>
  places[pagesAt(path).at(-1)?.pattern as Pattern];

/** The first page of each branch, in the order of the navigation bar. */
export const branchRoots = ['/', '/learn', '/flashcard', '/kana', '/play'] as const;

/** `to('/dictionary/:id', { id: '7' })` writes a location; a missing parameter does not compile. */
export const to = linker(places);
