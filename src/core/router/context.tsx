import { createContext, useContext, type ReactNode } from 'react';

import type { Router } from './router';

export const CurrentRouter = createContext<Router | null>(null);

export function RouterScope({ router, children }: { router: Router; children: ReactNode }) {
  return <CurrentRouter value={router}>{children}</CurrentRouter>;
}

export function useRouter(): Router {
  const router = useContext(CurrentRouter);
  if (!router) throw new Error('No router above this component.');
  return router;
}

interface PagePresence {
  readonly id: number;
  readonly shown: boolean;
}
/** The id of a page that is none: of layers over all pages. */
export const outsidePages = 0;
export const Presence = createContext<PagePresence>({ id: outsidePages, shown: true });

/** False while another page or branch covers this one. Its effects live on; its animations should rest. */
export const usePageShown = (): boolean => useContext(Presence).shown;
