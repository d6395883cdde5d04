import { HomeCompeteSection } from './cards/compete-section';
import { JukuHomeCard } from './cards/juku-home-card';
import { HomeProgressSection } from './cards/progress-section';
import { HomeWorkGrid } from './cards/work-grid';
import type { HomeSummary } from './data/home-summary';

/** All that is not about today. */
export const MoreCards = ({ summary }: { summary: HomeSummary }) => (
  <>
    <HomeWorkGrid summary={summary} />
    <HomeProgressSection summary={summary} />
    <JukuHomeCard summary={summary} />
    <HomeCompeteSection summary={summary} />
  </>
);
