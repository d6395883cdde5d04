import { useEffect, useEffectEvent, type ReactNode } from 'react';

import { PageFrame, type PageWidth } from '../../../core/design/components/page-frame';
import { usePageInFront } from '../../../core/router/page-in-front';
import { useGuideSearch } from '../search/guide-search';

/** A page of the help centre: Ctrl K opens the search on each. */
export function HelpFrame({
  width = 'regular',
  children,
}: {
  width?: PageWidth;
  children: ReactNode;
}) {
  const openGuideSearch = useGuideSearch();
  const isInFront = usePageInFront();
  const onKey = useEffectEvent((event: KeyboardEvent) => {
    if (event.key.toLowerCase() !== 'k' || !(event.ctrlKey || event.metaKey)) return;
    event.preventDefault(); // the browser would go to its address bar
    void openGuideSearch();
  });
  useEffect(() => {
    if (!isInFront) return undefined;
    window.addEventListener('keydown', onKey);
    return () => window.removeEventListener('keydown', onKey);
  }, [isInFront]);
  return <PageFrame width={width}>{children}</PageFrame>;
}
