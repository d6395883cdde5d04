import { isKanaOnly } from '../../../src/core/text/kana';
import { once } from '../../../src/core/text/once';
import { romajiOf } from '../../../src/core/text/romaji-of';
import { dictionary, type DictionaryWord } from '../../content/dictionary';
import { allEndings, isNounLike, type Ending, type Joint } from '../../japanese/kana/endings';
import { formsOf } from '../../japanese/kana/forms';
import { soundedWords, suffixes } from '../../japanese/kana/sounded-words';
import { Lists } from '../../shared/lists-by-name';
import { hearingsOf } from './sounds';

/** A word in one of its forms, or what may stand behind one. */
export interface HeardPiece {
  readonly kana: string;
  readonly sounds: readonly string[];
  readonly joint: Joint;
  /** As in `SoundedWord`. */
  readonly cost: number;
  /** Null for endings and particles. */
  readonly word: DictionaryWord | null;
}

/** By how they sound. */
export const heardPieces = once(async () => {
  const [words, endings] = [new Lists<HeardPiece>(), new Lists<HeardPiece>()];
  const add = (piece: HeardPiece) => words.add(lastSoundOf(piece), piece);
  const addBehind = (after: string, piece: HeardPiece) =>
    endings.add(`${after} ${lastSoundOf(piece)}`, piece);
  for (const [after, ending] of [...allEndings(), ...leftOut]) addBehind(after, pieceOf(ending));
  const all = (await dictionary()).words;
  all.forEach((word, place) => {
    if (!isLikely(word)) return;
    if (word.writing.startsWith('～')) for (const one of endingsIn(word)) addBehind(...one);
    else for (const form of wholeFormsOf(word)) add(pieceOf(form, costAt(place, word), word));
  });
  for (const one of [...(await soundedWords()).values()].flat())
    if (one.joint === 'count' || one.joint === 'number') add(pieceOf(one));
  for (const kana of ['お', 'ご']) add(pieceOf({ kana, joint: 'honour', cost: 5 }));
  const behind = (joint: Joint, sound: string) => [
    ...endings.of(`${joint} ${sound}`),
    ...(isNounLike(joint) && joint !== 'noun' ? endings.of(`noun ${sound}`) : []),
  ];
  return { words, behind };
});

export const lastSoundOf = ({ sounds }: HeardPiece): string => sounds.at(-1) ?? '';

const pieceOf = (
  { kana, joint, cost }: Ending,
  more = 0,
  word: DictionaryWord | null = null,
): HeardPiece => ({
  kana,
  joint,
  cost: cost + more,
  word,
  sounds: hearingsOf(romajiOf(word ? kana : kana.replace(/は(?!ず)/, 'わ'))),
});

/** Most leave を out: mizu kudasai, yoyaku shitai. */
const leftOut: readonly (readonly [after: string, ending: Ending])[] = [
  ['noun', { kana: 'ください', joint: 'plain', cost: 2 }],
  ['noun', { kana: 'した', joint: 'wish', cost: 2 }],
];

/** です and ます are endings. */
const isLikely = ({ writing, senses, isOurs, isCommon, level }: DictionaryWord): boolean =>
  !/^(です|ます|(だ|でしょう|だろう)$)/.test(writing) &&
  !senses[0]?.classes.includes('particle') &&
  (isOurs || (isCommon && level >= 'N3'));

/** What people say to each other comes as a whole. */
function costAt(place: number, { senses, kana, isOurs }: DictionaryWord): number {
  const isPhrase = senses[0]?.classes.includes('expression') && kana.length > 3;
  return isPhrase ? 2 : 2 + Math.log(1 + place / 50) + (isOurs ? 0 : 1);
}

/** ～円, ～さん and ～てもいい. */
function endingsIn(word: DictionaryWord): readonly (readonly [after: string, HeardPiece])[] {
  const kana = word.kana.slice(1);
  if (kana.startsWith('て'))
    return [['te', pieceOf({ kana: kana.slice(1), joint: 'plain', cost: 1 })]];
  const suffix = { kana, joint: 'suffix' } as const;
  if (suffixes.test(word.writing)) return [['noun', pieceOf({ ...suffix, cost: 4 }, 0, word)]];
  const isCounter = word.senses[0]?.classes.includes('counter');
  return isCounter ? [['number', pieceOf({ ...suffix, cost: 1 }, 0, word)]] : [];
}

const endingsByJoint = once(() => {
  const byJoint = new Lists<Ending>();
  for (const [after, ending] of allEndings()) byJoint.add(after, ending);
  return byJoint;
});

/** With the ending where nobody hears it begin: かわい.い, いこ.う, いっ.て, し.た. */
function wholeFormsOf(word: DictionaryWord): readonly Ending[] {
  const others = word.otherWritings
    .filter(isKanaOnly)
    .map((kana) => ({ kana, joint: 'noun' as const }));
  return [...formsOf(word), ...others].flatMap(({ kana, joint }): readonly Ending[] => {
    const form = { kana, joint, cost: 0 };
    // わかんない
    if (joint === 'a' && kana.endsWith('ら'))
      return [form, { ...form, kana: kana.replace(/ら$/, 'ん') }];
    const isApart =
      !['adjective', 'o', 't'].includes(joint) && !(joint === 'stem' && kana.length === 1);
    if (isApart) return [form];
    return endingsByJoint()
      .of(joint)
      .map((end) => ({
        ...end,
        kana: kana + end.kana,
        cost: end.cost + (end.joint === 'case' ? 3 : 0),
      }));
  });
}
