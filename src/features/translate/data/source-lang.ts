import { provider } from '../../../core/account/provider';
import { prefsProvider } from '../../../core/platform/prefs';
import { controller, Notifier } from '../../../core/state/notifier';
import { sourceLangFromWire, type TranslationSourceLang } from './translation';

const storageKey = 'velunkora_translate_source_lang';

/** From which language the learner translates. */
class TranslateSourceLangController extends Notifier<TranslationSourceLang> {
  build = (): TranslationSourceLang =>
    sourceLangFromWire(this.ref.read(prefsProvider).read(storageKey), '', {});

  selectSourceLang(lang: TranslationSourceLang): void {
    if (lang === this.state) return;
    this.state = lang;
    this.ref.read(prefsProvider).write(storageKey, lang);
  }
}

export const translateSourceLangControllerProvider = provider(
  'translateSourceLangControllerProvider',
  controller(() => new TranslateSourceLangController()),
);
