import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const DrawLevel = enumeration('DrawLevel', [
  'preview',
  'assisted',
  'guided',
  'recall',
  'blind',
]);
export type DrawLevel = OneOf<typeof DrawLevel>;

/** How much the learner sees while writing, from everything (1) to nothing (5). */
export const drawLevelNumber = (level: DrawLevel): number => DrawLevel.members.indexOf(level) + 1;

export const DrawDueState = enumeration('DrawDueState', {
  isNew: 'new',
  fresh: 'fresh',
  due: 'due',
  overdue: 'overdue',
});
export type DrawDueState = OneOf<typeof DrawDueState>;

export const DrawScript = enumeration('DrawScript', ['kana', 'kanji']);
export type DrawScript = OneOf<typeof DrawScript>;

export const DrawCatalogScript = enumeration('DrawCatalogScript', [
  'hiragana',
  'katakana',
  'kanji',
]);
export type DrawCatalogScript = OneOf<typeof DrawCatalogScript>;

export const DrawIntent = enumeration('DrawIntent', {
  review: 'review',
  learnNew: 'new',
  custom: 'custom',
});
export type DrawIntent = OneOf<typeof DrawIntent>;

export const StrokeVerdict = enumeration('StrokeVerdict', [
  'accepted',
  'refused',
  'backwards',
  'ignored',
]);
export type StrokeVerdict = OneOf<typeof StrokeVerdict>;
