import { createContext, useContext, type ReactNode } from 'react';

const Wanted = createContext(true);

/** Whether the learner wants to be celebrated. What they reached is shown all the same. */
export const CelebrationScope = ({
  isWanted,
  children,
}: {
  isWanted: boolean;
  children: ReactNode;
}) => <Wanted value={isWanted}>{children}</Wanted>;

export const useCelebrationsWanted = (): boolean => useContext(Wanted);
