import { linker, type Places } from './router/places';

const outside = { branch: -1 };
const home = { branch: 0 };
const learn = { branch: 1 };
const review = { branch: 2 };
const kana = { branch: 3 };
const play = { branch: 4 };
const hub = { motion: 'hub' } as const;
const immersive = { motion: 'immersive' } as const;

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

  '/': { ...home, ...hub },
  '/about': home,
  '/roadmap': home,
  '/legal/privacy': home,
  '/legal/terms': home,
  '/legal/refund': home,
  '/feedback': home,
  '/feedback/:id': home,
  '/daily-claim': home,
  '/friends': home,
  '/notifications': home,
  '/collection': home,
  '/practice': home,
  '/quiz': { ...home, ...immersive },
  '/discovery': home,
  '/reading': home,
  '/reading/:id': home,
  '/translate': home,
  '/translate/:id': home,
  '/u/:username': home,
  '/dictionary': home,
  '/dictionary/kanji/:char': home,
  '/dictionary/:id': home,
  '/ocr': home,
  '/word-practice': home,
  '/word-practice/conquest': home,
  '/draw': home,
  '/draw/practice': { ...home, ...immersive },
  '/speak': home,
  '/speak/practice': home,
  '/settings': home,
  '/settings/account': home,
  '/settings/appearance': home,
  '/settings/audio': home,
  '/settings/data': home,
  '/settings/notifications': home,
  '/settings/privacy': home,
  '/settings/study': home,
  '/settings/privacy/blocked': home,
  '/juku': home,
  '/juku/new': home,
  '/juku/join/:code': home,
  '/juku/invite/:token': home,
  '/juku/:classId': home,
  '/juku/:classId/assignments/:aid': home,
  '/juku/:classId/students/:userId': home,
  '/help': home,
  '/help/faq': home,
  '/help/glossary': home,
  '/help/handbook': home,
  '/help/whats-new': home,
  '/help/:category': home,
  '/help/:category/:slug': home,

  '/learn': { ...learn, ...hub },
  '/learn/lesson/:slug': { ...learn, ...immersive },
  '/learn/assessment/:id': { ...learn, ...immersive },
  '/learn/grammar': learn,
  '/learn/grammar/browse': learn,

  '/flashcard': { ...review, ...hub },
  '/flashcard/stats': review,

  '/kana': { ...kana, ...hub },

  '/play': { ...play, ...hub },
  '/play/challenge': play,
  '/play/leaderboard': play,
  '/play/tournament': play,
  '/play/tournament/:id': play,
  '/play/versus': play,
  '/play/versus/history': play,
  '/play/versus/:matchId': play,
  '/play/calibration': play,
} as const satisfies Places;

export type Pattern = keyof typeof places;

/** The first page of each branch, in the order of the navigation bar. */
export const branchRoots = ['/', '/learn', '/flashcard', '/kana', '/play'] as const;

/** `to('/dictionary/:id', { id: '7' })` writes a location; a missing parameter does not compile. */
export const to = linker(places);
