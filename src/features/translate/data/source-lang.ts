/*
 * Decides from which language the learner translates and remembers an explicit choice. The value
 * is worked out in build from the stored choice, then the key of the text last left unfinished,
 * then the interface language. Selecting a language changes the state and writes to the same
 * storage key that build reads first, so the choice wins from then on.
 */
import { handedOnChoices } from '../../../core/account/guest-texts';
import { localeControllerProvider } from '../../../core/account/locale';
import { provider } from '../../../core/account/provider';
import { ownPrefs, type Prefs } from '../../../core/platform/prefs';
import { typedTexts } from '../../../core/practice/typed-texts';
import { controller, Notifier } from '../../../core/state/notifier';
import { TranslationSourceLang } from './translation';

const storageKey = handedOnChoices.translateFrom;

/**
 * From which language the learner translates: until they choose one, that of the interface. What they have begun in
 * the other is not hidden from them.
 */
class TranslateSourceLangController extends Notifier<TranslationSourceLang> {
  private own!: Prefs;

  build(): TranslationSourceLang {
    const { ref } = this;
    this.own = ref.watch(ownPrefs);
    const locale = ref.watch(localeControllerProvider, (resolved) => resolved.locale);
    // Draft keys end in the language after a colon, so 'p7:en' gives 'en'. With nothing
    // unfinished, begun is undefined and the locale decides.
    const [, begun] = ref.watch(typedTexts('translate')).lastUnfinished?.split(':') ?? [];
    const { fromWire } = TranslationSourceLang;
    return fromWire(this.own.read(storageKey)) ?? fromWire(begun) ?? locale;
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
