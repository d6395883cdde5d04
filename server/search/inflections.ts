import { katakanaToHiragana } from '../../src/core/text/kana';
import type { DictionaryWord } from '../content/dictionary';
import { godanRows } from '../japanese/verb-forms';

/** The part of a word that never changes, in hiragana, and all that may stand behind it. */
export interface Inflection {
  readonly stem: string;
  readonly endings: RegExp;
}

/** いった is a form of 行く and of 言う. */
export const isFormOf = ({ stem, endings }: Inflection, sound: string): boolean =>
  sound.startsWith(stem) && endings.test(sound.slice(stem.length));

/** How a word changes; null where it does not. */
export function inflectionOf({ writing, kana, senses }: DictionaryWord): Inflection | null {
  const sound = katakanaToHiragana(kana.replace('～', ''));
  const classes = senses.flatMap((sense) => sense.classes).join();
  const isSo = ({ name, end }: Kind) => name.test(classes) && end.test(sound);
  const kind = kinds.find(isSo) ?? (isDone.test(writing) && /noun/.test(classes) ? done : null);
  return kind && { stem: sound.replace(kind.end, ''), endings: kind.endings };
}

/** 旅行 is a noun, and 旅行する what one does. */
const isDone = /^\p{Script=Han}{2,}$/u;

/*
 * Endings only have to tell one word from another: who types たべましたか or たべなければなりません means
 * たべる.
 */
const adjective =
  'い(です.*|から|けど|と|で.*)?|く(て.*|な[いかけ].*|ありません.*)?|かった(です.*|ら)?|ければ.*|そう.*|すぎ.*';
const copula = 'です.*|でし.*|だ|だった|じゃ.*|では.*';
const not = `な(${adjective})|ずに?`;
const polite = `ま[すし].*|ません.*|(た|やす|にく)(${adjective})|ながら|なさい|そう.*|すぎ.*|かた`;
/** 食べている, 食べてしまう */
const afterTe =
  '(い?[るたてまな]|くだ|くれ|もら|あげ|しま|ほし|み[るたてま]|お[いき]|も|は|から).*';
const past = (te: string): string =>
  `${te}(${afterTe})?|${te.replace('て', 'た').replace('で', 'だ')}([らり].*)?`;
const afterAble = `る.*|れば.*|${not}|${polite}|${past('て')}`;

/** By what stands before ない, before ます, and before the endings of 書ける, 書かれる and 書かせる; and by its て. */
const verb = (a: string, i: string, able: string, te: string, others: string): string =>
  `${a}(${not})|${i}(${polite})|(${able})(${afterAble})|${past(te)}|${others}`;

const godan = ([a = '', i = '', , e = '', o = '']: string, te: string): string =>
  verb(a, i, `${e}|${a}れ|${a}せ(られ)?`, te, `${e}ば.*|${o}う.*`);

interface Kind {
  /** As the dictionary calls it. */
  readonly name: RegExp;
  /** What changes. */
  readonly end: RegExp;
  readonly endings: RegExp;
}

const kind = (name: RegExp, end: string, endings: string): Kind => ({
  name,
  end: new RegExp(`${end}$`),
  endings: new RegExp(`^(${endings})$`),
});

const suru = verb('し', 'し', 'され|させ(られ)?', 'して', 'すれば.*|しよう.*');
const done = kind(/noun/, '', `${suru}|でき.*|${copula}`);

/** The first that fits. */
const kinds: readonly Kind[] = [
  kind(/い adjective/, '^いい', `いい.*|よ(${adjective})`),
  kind(/い adjective/, 'い', adjective),
  kind(/ichidan/, 'る', verb('', '', 'ら?れ|させ(られ)?', 'て', 'れば.*|よう.*|ろ')),
  kind(/する verb/, 'する', suru),
  kind(/irregular/, 'くる', verb('こ', 'き', 'こら?れ|こさせ', 'きて', 'くれば.*|こよう.*')),
  ...godanRows.map(([row, te, end]) => kind(/godan/, end, godan(row, te))),
  kind(/な adjective/, '', `な|に|${copula}`),
  // すみませんが, ごめんね
  kind(/expression/, '', 'が|けど|けれど|ね|よ'),
];
