import { useEffect, useEffectEvent, type ReactNode } from 'react';

import { PageFrame } from '../../../core/design/components/page-frame';
import { usePageInFront } from '../../../core/router/page-in-front';
import { useGuideSearch } from '../search/guide-search';

/** A page of the help centre: Ctrl K opens the search on each. */
export function HelpFrame({ wide, children }: { wide?: boolean; children: ReactNode }) {
  const search = useGuideSearch();
  const isInFront = usePageInFront();
  const onKey = useEffectEvent((event: KeyboardEvent) => {
    if (event.key.toLowerCase() !== 'k' || !(event.ctrlKey || event.metaKey)) return;
    event.preventDefault(); // the browser would go to its address bar
    void search();
  });
  useEffect(() => {
    if (!isInFront) return undefined;
    window.addEventListener('keydown', onKey);
    return () => window.removeEventListener('keydown', onKey);
  }, [isInFront]);
  return <PageFrame width={wide ? 'wide' : 'regular'}>{children}</PageFrame>;
}
