import { createContext, type ReactNode } from 'react';

import type { FuriganaPreference } from '../../models/lesson';

// Apart from what shows readings: the first picture waits for this file.

export const FuriganaChoice = createContext<FuriganaPreference>('always');

/** How the learner wants readings over what they read and what they are asked. */
export function FuriganaScope({
  preference,
  children,
}: {
  preference: FuriganaPreference;
  children: ReactNode;
}) {
  return <FuriganaChoice value={preference}>{children}</FuriganaChoice>;
}
