import { shuffled } from '../../src/core/practice/shuffled';
import { containsKanji } from '../../src/core/text/kana';
import type { Word } from '../content/words';

export type Read = Pick<Word, 'writing' | 'kana' | 'readings'>;

/**
 * How a word may be misread, the likeliest first: by a slip, as a word like it, and where that is not enough with
 * another vowel. The kana that it is written with stay, or they would give the wrong readings away.
 */
export function wrongReadingsOf(word: Read, others: readonly Read[]): readonly string[] {
  const { writing, kana } = word;
  const shape = shapeOf(writing);
  const keepsKana = new RegExp(`^${shape.replace(/[＊・]+/g, '.+')}$`);
  const fits = (one: string) =>
    keepsKana.test(one) && !oldReadings.has(writing + one) && !rude.test(one);
  const isLike = (other: Read) =>
    shapeOf(other.writing) === shape && Math.abs(other.kana.length - kana.length) < 2;
  const alike = others.filter(isLike).slice(0, mostAlike);
  const likely = [...shuffled(slipsIn(word)), ...alike.map((other) => other.kana)].filter(fits);
  if (likely.length > mostAlike) return likely;
  return [...likely, ...shuffled(withOtherVowels(kana)).filter(fits)];
}

const mostAlike = 5;

const oldReadings = new Set(
  '七なの 三つみつ 四つよつ 六つむつ 八つやつ 十と 一生懸命いっしょけんめい'.split(' '),
);

/** A slip makes one of them soon: 枝 read えた, 交換 read ごうかん. */
const rude =
  /^(えた|えっち|かす|くず|くそ|げす|けつ|ごうかん|ちくび|はげ|ばか|ぶす|ほも|まら)$|ちんこ|びっこ/;

/** 食べる is like 比べる: each kanji counts, and the kana are the same. A word in kana has nothing to keep. */
const shapeOf = (writing: string): string =>
  containsKanji(writing) ? writing.replace(/[々\p{Script=Han}]/gu, '＊') : '・';

/** Sounds are put in where kanji meet. The first one of a counter changes with the number before it. */
function slipsIn({ writing, kana }: Read): readonly string[] {
  const [isCompound, isCounter] = [/^＊＊+$/.test(shapeOf(writing)), writing.startsWith('～')];
  return misreadingsOf(kana).filter(
    (one) => (isCompound || one.length <= kana.length) && (!isCounter || one[1] === kana[1]),
  );
}

/** What learners hear and write instead: a vowel or a stop of the wrong length, a mark too many. */
export function misreadingsOf(kana: string): readonly string[] {
  const changes = Array.from(kana).flatMap((letter, at) => {
    const before = kana.slice(0, at);
    const replacedBy = (change: string) => before + change + kana.slice(at + 1);
    if (letter === 'っ' || endsLong.test(before + letter)) return [replacedBy('')];
    const longer =
      at === kana.length - 1 && endsInO.test(letter) ? [replacedBy(`${letter}う`)] : [];
    const stopped = mayStop.test(before) && /[かきくけこさしすせそたちつてと]/.test(letter);
    return [
      ...longer,
      ...(stopped ? [replacedBy(`っ${letter}`)] : []),
      ...(before.endsWith('っ') ? [] : voiced(letter).map(replacedBy)),
    ];
  });
  return [...new Set(changes)].filter((one) => one !== kana);
}

const endsInO = /[おこそとのほもよろごぞどぼぽょ]/;
/** In a vowel that only lengthens the one before. */
const endsLong =
  /([おこそとのほもよろごぞどぼぽょ][うお]|[うくすつぬふむゆるぐずづぶぷゅ]う|[えけせてねへめれげぜでべぺ][いえ]|[いきしちにひみりぎじびぴ]い|[あかさたなはまやらわがざだばぱゃ]あ)$/;
/** No stop comes after another one, after ん or a long vowel. */
const mayStop = /^[^っん]$|[^っんあいうえおー]$/;
const mark = '\u3099';
/** With the mark of their own, nobody would hear the difference. */
const heardAs: { readonly [letter: string]: string } = { ち: 'じ', つ: 'ず' };

/** か and が, in both directions. */
function voiced(letter: string): readonly string[] {
  const [plain = '', marked] = letter.normalize('NFD');
  const other = marked ? plain : (heardAs[letter] ?? (plain + mark).normalize('NFC'));
  return other.length === 1 && other !== letter && other !== 'ゔ' ? [other] : [];
}

/** What a word in hiragana may be taken for by who cannot read all of it yet. */
export const lookalikesOf = (kana: string): readonly string[] =>
  [...misreadingsOf(kana), ...withOtherVowels(kana)].filter((one) => !rude.test(one));

/** ちべる and とべる for たべる. */
const withOtherVowels = (kana: string): readonly string[] =>
  Array.from(kana).flatMap((letter, at) => {
    const row = rows.find((one) => one.includes(letter));
    const isPart = endsLong.test(kana.slice(0, at + 1)) || /[ゃゅょ]/.test(kana.charAt(at + 1));
    if (!row || isPart) return [];
    return Array.from(
      row.replace(letter, ''),
      (other) => kana.slice(0, at) + other + kana.slice(at + 1),
    );
  });

const rows =
  'あいうえおわ かきくけこ さしすせそ たちつてと なにぬねの はひふへほ まみむめも やゆよわ らりるれろ がぎぐげご ざじずぜぞ だでど ばびぶべぼ ぱぴぷぺぽ ゃゅょ'.split(
    ' ',
  );
