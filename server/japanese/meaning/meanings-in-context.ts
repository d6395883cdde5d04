import type { UiLocale } from '../../../src/core/models/account';
import { isKanaOnly } from '../../../src/core/text/kana';
import { once } from '../../../src/core/text/once';
import { columnsOf, itemsIn, linesOf, partsOf } from '../../content/text-tables';
import { Lists } from '../../shared/lists-by-name';
import type { TextWord } from '../text-words';
import type { Companion } from './clauses';
import { companionsOf } from './companions';
import { nounGroups } from './noun-groups';
import { plainName } from './word-kinds';

/** What a word means in its sentence. */
export type Meaning = { readonly [locale in UiLocale]: readonly string[] };

/** One of the meanings of a word, with the particle that its noun has there: 電話に出る, but 大学を出る. */
interface Use {
  readonly particle: string;
  /** 電話出る is 電話に出る, but 母話す is not 母に話す, nor does 雪のため中止になる do good. */
  readonly isExact: boolean;
  /** Gloomy is 暗い人, and nobody in 彼の暗い部屋. */
  readonly isPerson: boolean;
  readonly meaning: Meaning;
}

interface Entry {
  readonly names: readonly string[];
  /** Where no noun tells. Without it the dictionary does. */
  readonly usual: Meaning | null;
  /** By noun. */
  readonly uses: Lists<Use>;
}

/**
 * What the words of a text mean beside the others: 切る is to cut, and in 電話を切る to hang up. Null where the
 * dictionary says it.
 */
export function meaningsIn(words: readonly TextWord[]): readonly (Meaning | null)[] {
  const sentences = words.flatMap((word, at) =>
    endsSentence(word, words[at + 1]) ? [word, endOfSentence] : [word],
  );
  return sentences.flatMap((word, at) =>
    word === endOfSentence ? [] : [meaningAt(sentences, at, word)],
  );
}

function meaningAt(words: readonly TextWord[], at: number, word: TextWord): Meaning | null {
  const entry = entryOf(word);
  if (!entry) return null;
  const isNamed = entry.names.some((name) => name === word.baseForm || name === word.word?.writing);
  return meaningWith(entry, companionsOf(words, at)) ?? (isNamed ? entry.usual : null);
}

/** Lists and messages have no 。 at the end of a line, but 電気を, 早く and もう go on in the next one. */
const endsSentence = (word: TextWord, next: TextWord | undefined): boolean =>
  word.endsLine &&
  !/^[をにがはへとでやもの、]$|く$/.test(word.text) &&
  !/^(副詞|連体詞)$/.test(word.partOfSpeech) &&
  next?.partOfSpeech !== '助詞';

const endOfSentence: TextWord = {
  text: '。',
  reading: '',
  baseForm: '。',
  partOfSpeech: '記号',
  word: null,
  endsLine: true,
};

/** All of them, with the word that has them there: 引く is to catch (a cold). */
export const meaningsBesideOthers = () =>
  [...entries()].flatMap(([name, { uses }]) =>
    [...new Set([...uses.all.values()].flat().map((use) => use.meaning))].map((meaning) => ({
      name,
      meaning,
    })),
  );

/** 撮る and 採る are on the list with all verbs that are read とる. Who writes やさしい may mean 易しい or 優しい. */
function entryOf({ text, baseForm, partOfSpeech, word }: TextWord): Entry | undefined {
  if (!word) return undefined;
  const isOpen = isKanaOnly(text) && partOfSpeech === '形容詞';
  const heard = /[ぁ-ゖ]$/.test(baseForm) ? [word.kana] : [];
  const names = [...(isOpen ? heard : []), baseForm, word.writing, ...heard];
  return names.map((name) => entries().get(name)).find((entry) => entry !== undefined);
}

function meaningWith(entry: Entry, companions: readonly Companion[]): Meaning | null {
  const taken = new Set<string>();
  for (const { names, particle } of companions) {
    const uses = isFree(particle, taken) ? names.flatMap(entry.uses.of) : [];
    const fitting = uses.filter((one) => isUsedWith(one, particle));
    const use = fitting.find((one) => one.particle === particle) ?? fitting[0];
    // In 明日は大雪になる it is not 明日 that somebody has come to.
    if (use && (use.particle !== 'に' || particle === 'に' || !taken.has('に'))) return use.meaning;
    taken.add(particle);
  }
  return null;
}

/** In 鍵は父がドアにかけた the 鍵 may be the object, but not where another noun has を. A second が has another verb. */
const isFree = (particle: string, taken: ReadonlySet<string>): boolean =>
  !(taken.has('を') && /^[がはを]?$/.test(particle)) && !(taken.has('が') && particle === 'が');

function isUsedWith({ particle, isExact, isPerson }: Use, found: string): boolean {
  if (particle === found) return true;
  if (/[「-]/.test(particle + found)) return false;
  if (isPerson && found === 'の') return false;
  if (particle === '') return /^([がをはのな]|でも)$/.test(found);
  if (particle === 'が' && /^[のな]$/.test(found)) return true;
  return !isExact && (/^(でも)?$/.test(found) || (found === 'は' && particle === 'に'));
}

/**
 * Above the uses of a word stands "# かける | to hang | menggantungkan", with its usual meaning unless the dictionary
 * says the same. A use is a line "鍵, 電話 に | English | Indonesian"; without particle, が and を are meant, and what
 * the word describes: 人 な for that alone. `～` is any word, and alone the stem of a verb. Before 「 stands what a word
 * answers, and before - what stands right before it: だ - is that of 休んだため, and not of ために休んだ. There `～` is any
 * verb, ない～に stands around the word, as in 忘れないために, and ～いい behind it, as in お茶でもいい. 欠ける has no uses, so
 * that those of かける are not taken for its own.
 */
const entries = once((): ReadonlyMap<string, Entry> => {
  const lines = linesOf(new URL('meanings-in-context.txt', import.meta.url));
  const all = partsOf(lines, (line) => line.startsWith('# ')).map(entryFrom);
  return new Map(all.flatMap((entry) => entry.names.map((name) => [name, entry])));
});

function entryFrom([head, ...lines]: readonly [string, ...string[]]): Entry {
  const [names = '', ...usual] = columnsOf(head.slice(2));
  const uses = new Lists<Use>();
  for (const [nouns, ...texts] of lines.map(columnsOf)) {
    const meaning = meaningFrom(texts);
    for (const [noun, use] of itemsIn(nouns).flatMap((one) => usesFrom(one, meaning)))
      uses.add(noun, use);
  }
  return { names: names.split('/'), usual: usual.length > 0 ? meaningFrom(usual) : null, uses };
}

const meaningFrom = ([en, id]: readonly string[]): Meaning => ({
  en: itemsIn(en),
  id: itemsIn(id),
});

function usesFrom(text: string, meaning: Meaning): readonly (readonly [string, Use])[] {
  const [name = '', particle = ''] = text.split(' ');
  return (nounGroups().get(name) ?? [name]).map((noun) => {
    const isExact = /^(people|ため)$/.test(name) || noun.length === 1;
    return [
      particle === '-' ? noun : plainName(noun),
      { particle, isExact, isPerson: name === 'people', meaning },
    ];
  });
}
