import { UiLocale } from '../models/account';
import { prefsProvider } from '../platform/prefs';
import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';
import { record } from '../records/record';
import { controller, Notifier } from '../state/notifier';
import { provider } from '../state/provider';

/** Where the interface language in force came from. */
const LocaleSource = enumeration('LocaleSource', ['device', 'system', 'fallback']);
type LocaleSource = OneOf<typeof LocaleSource>;

/** The language of the interface, and where it came from. */
class ResolvedLocale extends record('ResolvedLocale', {
  locale: UiLocale,
  source: LocaleSource,
}) {
  toString() {
    return `ResolvedLocale(${this.locale} from ${this.source})`;
  }
}

export const uiLocaleKey = 'velunkora_ui_locale';

/** The languages that the device prefers, in its order. */
export const systemLocalesProvider = provider<readonly string[]>('systemLocalesProvider', () => []);

class LocaleController extends Notifier<ResolvedLocale> {
  build(): ResolvedLocale {
    const { ref } = this;
    const stored = ref.watch(prefsProvider).read(uiLocaleKey);
    return resolveUiLocale(stored, ref.watch(systemLocalesProvider));
  }

  setUiLocale(locale: UiLocale): void {
    this.state = new ResolvedLocale({ locale, source: 'device' });
    this.ref.read(prefsProvider).write(uiLocaleKey, locale);
  }
}

export const localeControllerProvider = provider(
  'localeControllerProvider',
  controller(() => new LocaleController()),
);

function resolveUiLocale(stored: string | null, system: readonly string[]): ResolvedLocale {
  const chosen = parseUiLocale(stored);
  if (chosen) return new ResolvedLocale({ locale: chosen, source: 'device' });
  const preferred = system.map(parseUiLocale).find((locale) => locale !== null);
  if (preferred) return new ResolvedLocale({ locale: preferred, source: 'system' });
  return new ResolvedLocale({ locale: 'en', source: 'fallback' });
}

/** From a language tag such as id-ID. */
export function parseUiLocale(value: unknown): UiLocale | null {
  const [language = ''] = typeof value === 'string' ? value.split(/[-_]/) : [];
  return UiLocale.fromWire(language.toLowerCase());
}
