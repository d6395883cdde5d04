import { containsKanji } from '../../../src/core/text/kana';
import { alignReading } from '../../../src/core/text/ruby';
import type { DictionaryWord } from '../../content/dictionary';
import type { AnnotatedText } from '../../content/text-tables';

/** Finds a word in a sentence with readings, also where it is inflected. */
export function patternOf({ writing, kana, senses }: DictionaryWord): RegExp {
  const classes = senses[0]?.classes.join() ?? '';
  const word = writing.replace('～', '');
  const isIchidan = /ichidan/.test(classes);
  const inflects = isIchidan || /godan|い adjective/.test(classes);
  const last = inflects ? word.slice(-1) : '';
  const stem = annotatedWord(word, kana.replace('～', ''));
  const fixed = escaped(inflects ? stem.slice(0, -1) : stem);
  if (isIchidan) return new RegExp(`${fixed}(?=[${afterIchidanVerb}])`, 'u');
  if (inflects && endings[last]) return new RegExp(`${fixed}[${endings[last]}]`, 'u');
  // Alone, and not as a part of a longer word. Short ones in hiragana are found everywhere.
  if (/^[ァ-ヶー]+$/.test(word)) return new RegExp(`(?<![ァ-ヶー])${fixed}(?![ァ-ヶー])`, 'u');
  if (containsKanji(word)) return new RegExp(`(?<!\\])${fixed}(?!\\p{Script=Han})`, 'u');
  return word.length > 3 ? new RegExp(fixed, 'u') : /^(?!)/;
}

/** What may follow the part of a verb or an adjective that stays, by the kana that it ends in. */
const endings: { readonly [last: string]: string } = {
  う: 'わいうえおっ',
  く: 'かきくけこいっ',
  ぐ: 'がぎぐげごい',
  す: 'さしすせそ',
  つ: 'たちつてとっ',
  ぬ: 'なにぬねのん',
  ぶ: 'ばびぶべぼん',
  む: 'まみむめもん',
  る: 'らりるれろっ',
  い: 'いくかけさ',
};
const afterIchidanVerb = 'るたてなまよれらさちずんに、。';

const annotatedWord = (word: string, kana: string): AnnotatedText =>
  alignReading(word, kana)
    .map(({ text, reading }) => (reading ? `${text}[${reading}]` : text))
    .join('');

const escaped = (text: string): string => text.replace(/[[\]().*+?|\\^$]/g, '\\$&');
