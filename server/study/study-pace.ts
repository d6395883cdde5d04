import { both } from '../../src/core/text/language';
import type { Learner } from '../shared/world';

/** How many new cards a day brings. Learners choose it on the website. */
const paces = new Map<
  unknown,
  { readonly newCards: number; readonly name: ReturnType<typeof both> }
>([
  ['gentle', { newCards: 5, name: both('Gentle', 'Santai') }],
  ['standard', { newCards: 20, name: both('Standard', 'Standar') }],
  ['intense', { newCards: 50, name: both('Intense', 'Intensif') }],
]);

export const isPace = (value: unknown): boolean => paces.has(value);

export function paceOf({ settings }: Learner) {
  // Who learns casually begins gently.
  const first = settings.learningGoal === 'casual' ? 'gentle' : 'standard';
  const pace = paces.get(settings.pace) ?? paces.get(first);
  if (!pace) throw new Error('No pace');
  return pace;
}
