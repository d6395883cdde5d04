import type { KanaCategory, KanaScript } from '../models/learn';
import { hiraganaToKatakana } from './kana';
import { once } from './once';

/** A kana that lessons teach, alone or with a small one behind it. */
export interface KanaEntry {
  readonly kana: string;
  readonly romaji: string;
  readonly script: KanaScript;
  readonly category: KanaCategory;
  /** The first kana of its row and 行. */
  readonly row: string;
  /** The same sound in the other script. */
  readonly counterpart: string;
  /** Other romaji that are right as well. */
  readonly alternatives: readonly string[];
}

/** Row by row, each kana with its romaji. */
const hiragana: Readonly<Record<KanaCategory, string>> = {
  basic: `
    あ a, い i, う u, え e, お o
    か ka, き ki, く ku, け ke, こ ko
    さ sa, し shi si, す su, せ se, そ so
    た ta, ち chi ti, つ tsu tu, て te, と to
    な na, に ni, ぬ nu, ね ne, の no
    は ha, ひ hi, ふ fu hu, へ he, ほ ho
    ま ma, み mi, む mu, め me, も mo
    や ya, ゆ yu, よ yo
    ら ra, り ri, る ru, れ re, ろ ro
    わ wa, を wo o, ん n nn`,
  dakuten: `
    が ga, ぎ gi, ぐ gu, げ ge, ご go
    ざ za, じ ji zi, ず zu, ぜ ze, ぞ zo
    だ da, ぢ di dji ji, づ du dzu zu, で de, ど do
    ば ba, び bi, ぶ bu, べ be, ぼ bo
    ぱ pa, ぴ pi, ぷ pu, ぺ pe, ぽ po`,
  combo: `
    きゃ kya, きゅ kyu, きょ kyo
    しゃ sha sya, しゅ shu syu, しょ sho syo
    ちゃ cha tya, ちゅ chu tyu, ちょ cho tyo
    にゃ nya, にゅ nyu, にょ nyo
    ひゃ hya, ひゅ hyu, ひょ hyo
    みゃ mya, みゅ myu, みょ myo
    りゃ rya, りゅ ryu, りょ ryo
    ぎゃ gya, ぎゅ gyu, ぎょ gyo
    じゃ ja zya jya, じゅ ju zyu jyu, じょ jo zyo jyo
    びゃ bya, びゅ byu, びょ byo
    ぴゃ pya, ぴゅ pyu, ぴょ pyo`,
};

/** All hiragana, then all katakana, in the order in which they are learned. */
export const kanaTable = once((): readonly KanaEntry[] => {
  const entries = (['basic', 'dakuten', 'combo'] as const).flatMap(hiraganaOf);
  return [...entries, ...entries.map(inKatakana)];
});

export const kanaByChar = once(
  (): ReadonlyMap<string, KanaEntry> => new Map(kanaTable().map((entry) => [entry.kana, entry])),
);

function hiraganaOf(category: KanaCategory): readonly KanaEntry[] {
  const rows = hiragana[category].trim().split('\n');
  return rows.flatMap((line) => {
    const row = `${line.trim().split(' ')[0]}行`;
    return line.split(',').map((one): KanaEntry => {
      const [kana = '', romaji = '', ...alternatives] = one.trim().split(' ');
      const counterpart = hiraganaToKatakana(kana);
      return { kana, romaji, script: 'hiragana', category, row, counterpart, alternatives };
    });
  });
}

const inKatakana = (entry: KanaEntry): KanaEntry => ({
  ...entry,
  kana: entry.counterpart,
  script: 'katakana',
  row: hiraganaToKatakana(entry.row),
  counterpart: entry.kana,
});

/** Which kana a part of a lesson is about. What is empty leaves out none. */
export interface KanaChartSpec {
  readonly script: KanaScript | null;
  /** Wins over the rest. */
  readonly chars: readonly string[];
  readonly groups: readonly string[];
  readonly categories: readonly KanaCategory[];
}

export function kanaPoolFor(spec: KanaChartSpec): readonly KanaEntry[] {
  const { script, chars, groups, categories } = spec;
  if (chars.length > 0) return chars.flatMap((kana) => kanaByChar().get(kana) ?? []);
  return kanaTable().filter(
    (entry) =>
      (script === null || script === entry.script) &&
      (groups.length === 0 || groups.includes(entry.row)) &&
      (categories.length === 0 || categories.includes(entry.category)),
  );
}
