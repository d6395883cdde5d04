import { createContext, useContext, type ReactNode } from 'react';

import type { Router } from './router';

const Current = createContext<Router | null>(null);

export function RouterScope({ router, children }: { router: Router; children: ReactNode }) {
  return <Current value={router}>{children}</Current>;
}

export function useRouter(): Router {
  const router = useContext(Current);
  if (!router) throw new Error('No router above this component.');
  return router;
}

interface PagePresence {
  readonly id: number;
  readonly shown: boolean;
}
export const Presence = createContext<PagePresence>({ id: 0, shown: true });

/** False while another page or branch covers this one. Its effects live on; its animations should rest. */
export const usePageShown = (): boolean => useContext(Presence).shown;
