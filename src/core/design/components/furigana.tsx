import { createContext, useContext, type ReactNode } from 'react';

import type { FuriganaPreference } from '../../models/lesson';

const Preference = createContext<FuriganaPreference>('always');

/** Whether the learner wants readings over the Japanese text inside. */
export function FuriganaScope({
  preference,
  children,
}: {
  preference: FuriganaPreference;
  children: ReactNode;
}) {
  return <Preference value={preference}>{children}</Preference>;
}

export const useFuriganaPreference = (): FuriganaPreference => useContext(Preference);
