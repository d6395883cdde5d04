import { handedOnChoices } from '../../../core/account/guest-texts';
import { provider } from '../../../core/account/provider';
import { ownPrefs, type Prefs } from '../../../core/platform/prefs';
import { controller, Notifier } from '../../../core/state/notifier';
import { sourceLangFromWire, type TranslationSourceLang } from './translation';

const storageKey = handedOnChoices.translateFrom;

/** From which language the learner translates. */
class TranslateSourceLangController extends Notifier<TranslationSourceLang> {
  private own!: Prefs;

  build(): TranslationSourceLang {
    this.own = this.ref.watch(ownPrefs);
    return sourceLangFromWire(this.own.read(storageKey), '', {});
  }

  selectSourceLang(lang: TranslationSourceLang): void {
    if (lang === this.state) return;
    this.state = lang;
    this.own.write(storageKey, lang);
  }
}

export const translateSourceLangControllerProvider = provider(
  'translateSourceLangControllerProvider',
  controller(() => new TranslateSourceLangController()),
);
