import { SpectacleHost } from '../core/design/celebrations/spectacle-host';
import { NoticeHost } from '../core/design/overlay/notices';
import { performanceProfile } from '../core/platform/performance-profile';
import { useWatch } from '../core/state/react';
import { clientConfigProvider } from '../core/system/client-config-store';
import { TourHost } from '../core/tours/tour-host';
import { OnboardingGate } from '../features/onboarding/onboarding-gate';
import { AppGate } from './gate/app-gate';
import { HomeWidgetHost } from './home-widget-host';
import { LearnersChoices } from './learners-choices';
import { AppRouter } from './shell/app-router';
import { StudyAheadHost } from './study-ahead-host';

/**
 * The whole application: its language, its look, and what stands around every page. What belongs to
 * all pages and must not cover a closed gate goes inside the gate, around the router.
 */
export function RootApp() {
  const particleLimit = useWatch(
    clientConfigProvider,
    (config) => config['client.mascot.fxMaxParticles'],
  );
  const { particles } = useWatch(performanceProfile);
  return (
    <LearnersChoices>
      <AppGate>
        <OnboardingGate>
          <AppRouter />
        </OnboardingGate>
        <HomeWidgetHost />
        <StudyAheadHost />
        <TourHost />
        <SpectacleHost particleLimit={particleLimit} particleScale={particles} />
      </AppGate>
      <NoticeHost />
    </LearnersChoices>
  );
}
