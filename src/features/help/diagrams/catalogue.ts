import type { HelpDiagram } from './diagram';
import { guestVsUser, streakFreeze, xpStreakLoop } from './habit-diagrams';
import { jlptPyramid, kanaGrid, learnPathMap } from './learning-diagrams';
import { gradeOutcomes, srsIntervalCurve, srsStateMachine } from './review-diagrams';

/** Articles also name diagrams that are not drawn yet: those blocks show nothing. */
export const helpDiagramRegistry: ReadonlyMap<string, HelpDiagram> = new Map([
  ['guest-vs-user', guestVsUser],
  ['streak-freeze', streakFreeze],
  ['xp-streak-loop', xpStreakLoop],
  ['kana-grid', kanaGrid],
  ['learn-path-map', learnPathMap],
  ['jlpt-pyramid', jlptPyramid],
  ['grade-outcomes', gradeOutcomes],
  ['srs-state-machine', srsStateMachine],
  ['srs-interval-curve', srsIntervalCurve],
]);

/** "guest-vs-user" names its texts "guestVsUser". */
export const diagramKeySegment = (id: string): string =>
  id.replaceAll(/-+(.?)/g, (_, letter: string) => letter.toUpperCase());
