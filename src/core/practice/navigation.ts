import { to } from '../places';
import type { Router } from '../router/router';

// Where a practice screen leads. After the sign-in the learner is back there.

export const popOrGoHome = (router: Router): void => router.popOrGo(to('/'));

export const goToSignIn = (router: Router): void => router.go(to('/auth/login'));

export const openDictionaryEntry = (router: Router, wordId: number): void =>
  router.go(to('/dictionary/:id', { id: String(wordId) }));
