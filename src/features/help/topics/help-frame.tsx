import type { ReactNode } from 'react';

import { PageFrame, type PageWidth } from '../../../core/design/components/page-frame';
import { usePageKeys } from '../../../core/router/page-keys';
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
  usePageKeys((event) => {
    if (event.key.toLowerCase() !== 'k' || !(event.ctrlKey || event.metaKey)) return;
    event.preventDefault(); // the browser would go to its address bar
    void openGuideSearch();
  });
  return <PageFrame width={width}>{children}</PageFrame>;
}
