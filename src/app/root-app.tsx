import { localeControllerProvider } from '../core/account/locale';
import { AppTheme } from '../core/design/app-theme';
import { CelebrationScope } from '../core/design/celebrations/celebration-scope';
import { SpectacleHost } from '../core/design/celebrations/spectacle-host';
import { PartBoundary } from '../core/design/components/broken-part';
import { FuriganaScope } from '../core/design/components/furigana';
import { NoticeHost } from '../core/design/overlay/notices';
import { TextScaleScope } from '../core/design/text-scale';
import { performanceProfile } from '../core/platform/performance-profile';
import { preferences } from '../core/preferences/definitions';
import {
  preferencesProvider,
  preferenceValueOf,
  usePreference,
} from '../core/preferences/preferences';
import { useWatch } from '../core/state/react';
import { clientConfigProvider } from '../core/system/client-config-store';
import { LanguageScope } from '../core/text/language';
import { TourHost } from '../core/tours/tour-host';
import { OnboardingGate } from '../features/onboarding/onboarding-gate';
import { DocumentLanguage } from './document-language';
import { AppGate } from './gate/app-gate';
import { HomeWidgetHost } from './home-widget-host';
import { AppRouter } from './shell/app-router';

/**
 * The whole application: its language, its look, and what stands around every page. What belongs to
 * all pages and must not cover a closed gate goes inside the gate, around the router.
 */
export function RootApp() {
  const locale = useWatch(localeControllerProvider, (resolved) => resolved.locale);
  const appearance = useWatch(preferencesProvider, (state) => ({
    theme: preferenceValueOf(state, preferences.theme),
    colorPreset: preferenceValueOf(state, preferences.colorPreset),
    customPalette: preferenceValueOf(state, preferences.customPalette),
    colorScheme: preferenceValueOf(state, preferences.colorScheme),
    contrast: preferenceValueOf(state, preferences.contrast),
    motion: preferenceValueOf(state, preferences.motion),
    copyDensity: preferenceValueOf(state, preferences.copyDensity),
  }));
  const furigana = usePreference(preferences.furigana);
  const celebrations = usePreference(preferences.celebrations);
  const particleLimit = useWatch(
    clientConfigProvider,
    (config) => config['client.mascot.fxMaxParticles'],
  );
  const { particles } = useWatch(performanceProfile);
  return (
    <LanguageScope locale={locale}>
      <DocumentLanguage locale={locale} />
      <AppTheme appearance={appearance}>
        <TextScaleScope>
          <AppGate>
            <FuriganaScope preference={furigana}>
              <CelebrationScope isWanted={celebrations}>
                <OnboardingGate>
                  <AppRouter />
                </OnboardingGate>
              </CelebrationScope>
              <HomeWidgetHost />
              <PartBoundary isOptional>
                <TourHost />
              </PartBoundary>
              <SpectacleHost particleLimit={particleLimit} particleScale={particles} />
            </FuriganaScope>
          </AppGate>
          <NoticeHost />
        </TextScaleScope>
      </AppTheme>
    </LanguageScope>
  );
}
