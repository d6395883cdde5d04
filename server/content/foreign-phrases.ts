import { isKanaOnly } from '../../src/core/text/kana';
import { once } from '../../src/core/text/once';
import { plainRomaji, romajiToKana } from '../../src/core/text/romaji';
import { dictionary, type DictionaryWord } from './dictionary';
import { bare, indonesianMeanings } from './indonesian-meanings';
import { inTurns, Lists } from './lists';
import { smallWords, standardsFor } from './spoken-indonesian';
import { textWords } from './text-words';

/** The words of what is no Indonesian: densha ni noru, turn left, went. Empty where it may be. */
export async function wordsInForeign(typed: string): Promise<readonly DictionaryWord[]> {
  const words = typed.split(/\s+/);
  const { exact } = await indonesianMeanings();
  const isIndonesian = (word: string) =>
    smallWords.has(word) || standardsFor(word).length > 0 || exact.of(word).length > 0;
  if (words.every(isIndonesian)) return [];
  const inEnglish = await wordsInEnglish(words);
  return inEnglish.length > 0 || words.length === 1 ? inEnglish : wordsInRomaji(words);
}

/** Particles are typed as they sound. */
const particles: { readonly [sound: string]: string } = { o: 'を', wo: 'を', wa: 'は', e: 'へ' };

/** Empty unless all of it can be read. */
export async function wordsInRomaji(words: readonly string[]): Promise<readonly DictionaryWord[]> {
  const kana = words
    .map((word) => particles[word] ?? romajiToKana(plainRomaji(word), { complete: true }))
    .join('');
  if (!isKanaOnly(kana)) return [];
  const read = await textWords(kana);
  const isRead = ({ word, partOfSpeech }: (typeof read)[number]) =>
    word?.isOurs === true || ['助詞', '助動詞'].includes(partOfSpeech);
  return read.every(isRead) ? [...new Set(read.flatMap(({ word }) => word ?? []))] : [];
}

async function wordsInEnglish(words: readonly string[]): Promise<readonly DictionaryWord[]> {
  const meanings = await englishMeanings();
  const telling = words.filter((word) => !smallEnglish.has(word));
  const each = telling.map((word) => {
    const known = meanings.of(pastForms.get(word) ?? word);
    // wash hands, but males is Indonesian for lazy
    return known.length > 0 || words.length === 1 ? known : meanings.of(word.replace(/s$/, ''));
  });
  const isKnown = each.length > 0 && each.every(({ length }) => length > 0);
  return isKnown ? [...new Set(inTurns(each.map((one) => one.slice(0, 3))))] : [];
}

const englishMeanings = once(async () => {
  const meanings = new Lists<DictionaryWord>();
  for (const word of (await dictionary()).words)
    if (word.isOurs)
      for (const gloss of word.senses[0]?.glosses.en ?? []) meanings.add(bare(gloss), word);
  return meanings;
});

const smallEnglish: ReadonlySet<string> = new Set(
  'a an the to up of in on at my your is are am i do does did and for with it'.split(' '),
);

const pastForms: ReadonlyMap<string, string> = new Map(
  Object.entries({
    go: 'went gone',
    eat: 'ate eaten',
    drink: 'drank drunk',
    buy: 'bought',
    see: 'saw seen',
    come: 'came',
    write: 'wrote written',
    speak: 'spoke spoken',
    give: 'gave given',
    take: 'took taken',
    make: 'made',
    think: 'thought',
    know: 'knew known',
    forget: 'forgot forgotten',
    lose: 'lost',
    break: 'broke broken',
    sleep: 'slept',
    teach: 'taught',
    sell: 'sold',
    meet: 'met',
    run: 'ran',
    swim: 'swam',
    sing: 'sang',
    wear: 'wore worn',
    choose: 'chose chosen',
  }).flatMap(([stem, forms]) => forms.split(' ').map((form) => [form, stem] as const)),
);
