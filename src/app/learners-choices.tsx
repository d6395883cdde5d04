import type { ReactNode } from 'react';

import { localeControllerProvider } from '../core/account/locale';
import { AppTheme } from '../core/design/app-theme';
import { CelebrationScope } from '../core/design/celebrations/celebration-scope';
import { FuriganaScope } from '../core/design/components/furigana-scope';
import { TextScaleScope } from '../core/design/text-scale';
import { MascotLimitsScope, type MascotLimits } from '../core/mascot/mascot-limits';
import { preferences } from '../core/preferences/definitions';
import {
  preferencesProvider,
  preferenceValueOf,
  usePreference,
} from '../core/preferences/preferences';
import { useWatch } from '../core/state/react';
import type { ClientConfig } from '../core/system/client-config';
import { clientConfigProvider } from '../core/system/client-config-store';
import { LanguageScope } from '../core/text/language';
import { DocumentLanguage } from './document-language';

/** The language and the look that the learner has chosen, for everything inside. */
export function LearnersChoices({ children }: { children: ReactNode }) {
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
  const limits = useWatch(clientConfigProvider, mascotLimitsOf);
  return (
    <LanguageScope locale={locale}>
      <DocumentLanguage locale={locale} />
      <AppTheme appearance={appearance}>
        <TextScaleScope>
          <FuriganaScope preference={furigana}>
            <CelebrationScope isWanted={celebrations}>
              <MascotLimitsScope limits={limits}>{children}</MascotLimitsScope>
            </CelebrationScope>
          </FuriganaScope>
        </TextScaleScope>
      </AppTheme>
    </LanguageScope>
  );
}

const mascotLimitsOf = (config: ClientConfig): MascotLimits => ({
  isShown: config['client.mascot.enabled'],
  moves: config['client.mascot.animationsEnabled'],
  jokes: config['client.mascot.memesEnabled'],
  liveliest: config['client.mascot.intensityCeiling'],
});
