import type { Pattern } from '../../core/places';
import type { Routes } from '../../core/router/routes';
import { assessmentsRoutes } from '../../features/assessments/routes';
import { authRoutes } from '../../features/auth/routes';
import { dictionaryRoutes } from '../../features/dictionary/routes';
import { discoveryRoutes } from '../../features/discovery/routes';
import { flashcardsRoutes } from '../../features/flashcards/routes';
import { helpRoutes } from '../../features/help/routes';
import { homeRoutes } from '../../features/home/routes';
import { jukuRoutes } from '../../features/juku/routes';
import { learnRoutes } from '../../features/learn/routes';
import { playRoutes } from '../../features/play/routes';
import { readingRoutes } from '../../features/reading/routes';
import { settingsRoutes } from '../../features/settings/routes';
import { socialRoutes } from '../../features/social/routes';
import { wordPracticeRoutes } from '../../features/word-practice/routes';
import { writingRoutes } from '../../features/writing/routes';
import { WebOnlyNotice } from './web-only-notice';

/** The screen of every place. One that is missing does not compile. */
export const screens: Routes<Pattern> = {
  ...authRoutes,
  ...homeRoutes,
  ...helpRoutes,
  ...socialRoutes,
  ...discoveryRoutes,
  ...dictionaryRoutes,
  ...assessmentsRoutes,
  ...readingRoutes,
  ...wordPracticeRoutes,
  ...writingRoutes,
  ...settingsRoutes,
  ...jukuRoutes,
  ...learnRoutes,
  ...flashcardsRoutes,
  ...playRoutes,
  '/speak': WebOnlyNotice,
  '/speak/practice': WebOnlyNotice,
};
