import { CompeteSection } from './cards/compete-section';
import { JukuSection } from './cards/juku-section';
import { ProgressSection } from './cards/progress-section';
import { WorkGrid } from './cards/work-grid';
import type { HomeSummary } from './data/home-summary';

/** All that is not about today. */
export const MoreCards = ({ summary }: { summary: HomeSummary }) => (
  <>
    <WorkGrid summary={summary} />
    <ProgressSection summary={summary} />
    <JukuSection summary={summary} />
    <CompeteSection summary={summary} />
  </>
);
