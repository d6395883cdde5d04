import type { UiLocale } from '../../src/core/models/account';
import { once } from '../../src/core/text/once';
import { companionsOf, plainName, type Companion } from './companions';
import { Lists } from './lists';
import { columnsOf, linesOf, listed, partsOf, rowsOf } from './text-tables';
import type { TextWord } from './text-words';

/** What a word means in its sentence. */
export type Meaning = { readonly [locale in UiLocale]: readonly string[] };

/** One of the meanings of a verb, with the particle that its noun has there: 電話に出る, but 大学を出る. */
interface Use {
  readonly particle: string;
  /** 電話出る is 電話に出る, but 母話す is not 母に話す, nor does 雪のため中止になる do good. */
  readonly isExact: boolean;
  readonly meaning: Meaning;
}

interface Verb {
  readonly names: readonly string[];
  /** Where no noun tells. Without it the dictionary does. */
  readonly usual: Meaning | null;
  /** By noun. */
  readonly uses: Lists<Use>;
}

/**
 * What the verbs of a text mean beside their nouns: 切る is to cut, and in 電話を切る to hang up. So do adjectives, いい
 * in 袋はいいです for one. Null where the dictionary says it.
 */
export const meaningsIn = (words: readonly TextWord[]): readonly (Meaning | null)[] =>
  words.map((word, at) => {
    const verb = verbOf(word);
    if (!verb) return null;
    const isNamed = verb.names.some(
      (name) => name === word.baseForm || name === word.word?.writing,
    );
    return meaningWith(verb, companionsOf(words, at)) ?? (isNamed ? verb.usual : null);
  });

/** 撮る and 採る are on the list with all verbs that are read とる. */
function verbOf({ baseForm, word }: TextWord): Verb | undefined {
  const names = word && /[ぁ-ゖ]$/.test(baseForm) ? [baseForm, word.writing, word.kana] : [];
  return names.map((name) => verbs().get(name)).find((verb) => verb !== undefined);
}

function meaningWith(verb: Verb, companions: readonly Companion[]): Meaning | null {
  let hasObject = false;
  for (const { names, particle } of companions) {
    // In 鍵は父がドアにかけた the 鍵 may be the object, but not where another noun has を.
    const isFree = !hasObject || !/^[がはを]?$/.test(particle);
    const uses = isFree ? names.flatMap(verb.uses.of) : [];
    const fitting = uses.filter((one) => isUsedWith(one, particle));
    const use = fitting.find((one) => one.particle === particle) ?? fitting[0];
    if (use) return use.meaning;
    hasObject ||= particle === 'を';
  }
  return null;
}

function isUsedWith({ particle, isExact }: Use, found: string): boolean {
  if (particle === found) return true;
  if (particle === '') return /^[がをはの]$/.test(found);
  if (particle === 'が' && found === 'の') return true;
  return !isExact && (found === '' || (found === 'は' && particle === 'に'));
}

/**
 * Above the uses of a verb stands "# かける | to hang | menggantungkan", with its usual meaning unless the dictionary
 * says the same. A use is a line "鍵, 電話 に | English | Indonesian"; without particle, が and を are meant. `～` is any
 * word, and alone the stem of a verb. 欠ける has no uses, so that those of かける are not taken for its own.
 */
const verbs = once((): ReadonlyMap<string, Verb> => {
  const lines = linesOf(new URL('verb-meanings.txt', import.meta.url));
  const all = partsOf(lines, (line) => line.startsWith('# ')).map(verbFrom);
  return new Map(all.flatMap((verb) => verb.names.map((name) => [name, verb])));
});

function verbFrom([head, ...lines]: readonly [string, ...string[]]): Verb {
  const [names = '', ...usual] = columnsOf(head.slice(2));
  const uses = new Lists<Use>();
  for (const [nouns, ...texts] of lines.map(columnsOf)) {
    const meaning = meaningFrom(texts);
    for (const [noun, use] of listed(nouns).flatMap((one) => usesFrom(one, meaning)))
      uses.add(noun, use);
  }
  return { names: names.split('/'), usual: usual.length > 0 ? meaningFrom(usual) : null, uses };
}

const meaningFrom = ([en, id]: readonly string[]): Meaning => ({ en: listed(en), id: listed(id) });

function usesFrom(text: string, meaning: Meaning): readonly (readonly [string, Use])[] {
  const [name = '', particle = ''] = text.split(' ');
  return (nounGroups().get(name) ?? [name]).map((noun) => {
    const isExact = /^(people|ため)$/.test(name) || noun.length === 1;
    return [plainName(noun), { particle, isExact, meaning }];
  });
}

/** Nouns that go with the same verbs: devices | 電気, テレビ … */
const nounGroups = once(
  (): ReadonlyMap<string, readonly string[]> =>
    new Map(rowsOf('noun-groups.txt').map(([name = '', nouns]) => [name, listed(nouns)])),
);
