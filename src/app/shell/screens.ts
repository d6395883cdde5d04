/*
 * Joins the route tables of the features into one map from a place's pattern to the component that
 * draws it. screenOf looks a page up here by its pattern and falls back to NotFoundPage when it
 * finds nothing. The mapped type also ties each component to the location props of its own
 * pattern. Where two tables hold the same key, the later spread silently wins, and the two
 * '/speak' entries at the end win over all of them.
 */
import type { ComponentType } from 'react';

import type { Pattern } from '../../core/places';
import { lazyScreen } from '../../core/router/lazy-screen';
import type { At } from '../../core/router/places';
import { assessmentsRoutes } from '../../features/assessments/routes';
import { authRoutes } from '../../features/auth/routes';
import { collectionRoutes } from '../../features/collection/routes';
import { conquestRoutes } from '../../features/conquest/routes';
import { dailyClaimRoutes } from '../../features/daily-claim/routes';
import { dictionaryRoutes } from '../../features/dictionary/routes';
import { discoveryRoutes } from '../../features/discovery/routes';
import { flashcardsRoutes } from '../../features/flashcards/routes';
import { grammarRoutes } from '../../features/grammar/routes';
import { helpRoutes } from '../../features/help/routes';
import { homeRoutes } from '../../features/home/routes';
import { inboxRoutes } from '../../features/inbox/routes';
import { jukuRoutes } from '../../features/juku/routes';
import { learnRoutes } from '../../features/learn/routes';
import { lookupRoutes } from '../../features/lookup/routes';
import { playRoutes } from '../../features/play/routes';
import { quizRoutes } from '../../features/quiz/routes';
import { readingRoutes } from '../../features/reading/routes';
import { settingsRoutes } from '../../features/settings/routes';
import { socialRoutes } from '../../features/social/routes';
import { translateRoutes } from '../../features/translate/routes';
import { wordPracticeRoutes } from '../../features/word-practice/routes';
import { writingRoutes } from '../../features/writing/routes';

/**
 * Created once at module level and shared by both '/speak' places: a component made anew during
 * rendering would be a new type to React and would lose its state each time. The loader picks the
 * named export out of the imported module, so the notice's code is not part of this module.
 */
const WebOnlyNotice = lazyScreen(async () => (await import('./web-only-notice')).WebOnlyNotice);

/** The screen of every place, built from what its location says. A missing one does not compile. */
export const screens: { readonly [P in Pattern]: ComponentType<At<P>> } = {
  ...assessmentsRoutes,
  ...authRoutes,
  ...collectionRoutes,
  ...conquestRoutes,
  ...dailyClaimRoutes,
  ...dictionaryRoutes,
  ...discoveryRoutes,
  ...flashcardsRoutes,
  ...grammarRoutes,
  ...helpRoutes,
  ...homeRoutes,
  ...inboxRoutes,
  ...jukuRoutes,
  ...learnRoutes,
  ...lookupRoutes,
  ...playRoutes,
  ...quizRoutes,
  ...readingRoutes,
  ...settingsRoutes,
  ...socialRoutes,
  ...translateRoutes,
  ...wordPracticeRoutes,
  ...writingRoutes,
  '/speak': WebOnlyNotice,
  '/speak/practice': WebOnlyNotice,
};
