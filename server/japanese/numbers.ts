import { katakanaToHiragana } from '../../src/core/text/kana';

const digits = '〇一二三四五六七八九';
const units = [
  ['億', 100_000_000, 'おく'],
  ['万', 10_000, 'まん'],
  ['千', 1000, 'せん'],
  ['百', 100, 'ひゃく'],
  ['十', 10, 'じゅう'],
] as const;
const ones = ['', 'いち', 'に', 'さん', 'よん', 'ご', 'ろく', 'なな', 'はち', 'きゅう'];

/** 六万五千, 1,800, 1.5, ¥580, 10:30, 数百 or 何 alone, where a text begins with it. */
export const numberAtStart = (text: string): string => numbers.exec(text)?.[0] ?? '';

const numbers =
  /^([何数][十百千万億]*|[¥￥]?([\d０-９〇一二三四五六七八九十百千万億]|(?<=[\d０-９])[,.:，．：](?=[\d０-９]))+)/;

/** Reads 千八百, 1800 and 2億. */
export function valueOf(text: string): number {
  const written = Array.from(text.normalize('NFKC'), (one) =>
    digits.includes(one) ? digits.indexOf(one) : one,
  );
  let [all, part, last] = [0, 0, 0];
  for (const [found] of written.join('').matchAll(/\d+|\D/g)) {
    const [, unit = 0] = units.find(([name]) => name === found) ?? [];
    if (unit === 0) last = Number(found);
    else if (unit < 10_000) [part, last] = [part + (last || 1) * unit, 0];
    else [all, part, last] = [all + (part + last || 1) * unit, 0, 0];
  }
  return all + part + last;
}

function kanaOf(number: number): string {
  const [, unit, name] = units.find(([, size]) => size <= number) ?? [];
  if (!unit) return ones[number] ?? '';
  const count = Math.floor(number / unit);
  const begin = count === 1 && unit < 10_000 ? name : together(kanaOf(count), name);
  return begin + kanaOf(number % unit);
}

/** いち and ほん are いっぽん, さん and ほん さんぼん. What was borrowed stays as it is: いちキロ. */
function together(number: string, counter: string): string {
  const sound = katakanaToHiragana(counter);
  if (!/^[かきくけこさしすせそたちつてとはひふへほぱぴぷぺぽ]/.test(sound)) return number + counter;
  const isBorrowed = sound !== counter;
  const short = isBorrowed
    ? /じゅう$/
    : /^[さ-と]/.test(sound)
      ? /[いは]ち$|じゅう$/
      : /[いは]ち$|じゅう$|[ろゃ]く$/;
  const begin = number.replace(short, (end) => `${end.slice(0, -1)}っ`);
  const isHard = begin.endsWith('っ') || /ん(ふん|はく)$/.test(begin + counter);
  if (isHard) return begin + counter.replace(/^[はひふへほ]/, (one) => moved(one, 2));
  const isSoft = /([さなせま]ん)$/.test(begin) && /^([はひふへほ]|せん|けん|そく)/.test(counter);
  return begin + (isSoft ? moved(counter.charAt(0), 1) + counter.slice(1) : counter);
}

/** か and が are neighbours, as are は, ば and ぱ. */
const moved = (kana: string, by: number): string => String.fromCharCode(kana.charCodeAt(0) + by);

/** 一晩 and 二晩 keep the old words for one and two. */
const countedAsOld = /^(晩|玉|箱|皿|袋|部屋|切れ|口|粒|束|通り|握り|つまみ)$/;

const days = 'ついたち ふつか みっか よっか いつか むいか なのか ようか ここのか とおか'.split(' ');

/** What is counted in a way of its own. */
const special: { readonly [count: string]: string } = {
  ...Object.fromEntries(days.map((day, at) => [`${at + 1}日`, day])),
  '14日': 'じゅうよっか',
  '20日': 'はつか',
  '24日': 'にじゅうよっか',
  '1人': 'ひとり',
  '2人': 'ふたり',
  '20歳': 'はたち',
  '0時': 'れいじ',
  何色: 'なにいろ',
  何語: 'なにご',
  数日: 'すうじつ',
};

/** 四, 七 and 九 have older names, which some counters keep: 七時, 四月. */
const older: { readonly [counter: string]: readonly [four: string, seven: string, nine: string] } =
  {
    時: ['よ', 'しち', 'く'],
    月: ['し', 'しち', 'く'],
    日: ['よん', 'しち', 'く'],
    年: ['よ', 'なな', 'きゅう'],
    人: ['よ', 'なな', 'きゅう'],
  };

/** How a number is read with what it counts, if anything: 三百人, 7時, 1.5リットル. */
export function readingOfCount(number: string, counter = '', kana = ''): string {
  const plain = number.normalize('NFKC').replaceAll(',', '');
  if (plain.startsWith('¥')) return counted(plain.slice(1), '円', 'えん');
  const [first = '', second = ''] = plain.split(/[:.]/);
  if (plain.includes(':')) {
    return counted(first, '時', 'じ') + (Number(second) > 0 ? counted(second, '分', 'ふん') : '');
  }
  if (!plain.includes('.')) return counted(plain, counter, kana);
  return together(nameOf(first), 'てん') + Array.from(second, nameOf).join('') + kana;
}

/** 二三人 are two or three people. */
export const isRoughNumber = (number: string): boolean =>
  '一二三四五六七八九'.includes(number) && number.length === 2;

/** The end of 二、三日, or all of 二三日. */
export function readingOfRoughCount(number: string, counter = '', kana = ''): string {
  const [first = '', last = ''] = isRoughNumber(number) ? Array.from(number) : ['', number];
  const begin = first && (roughly[first] ?? nameOf(first));
  const isPlain = counter === '日' && /^[2356789２３５-９二三五六七八九]$/.test(last);
  return begin + (isPlain ? nameOf(last) + kana : readingOfCount(last, counter, kana));
}
const roughly: { readonly [number: string]: string } = { 四: 'し', 七: 'しち' };

function counted(number: string, counter: string, kana: string): string {
  const value = valueOf(number);
  if (value > 1e12) return number + kana;
  const own = special[`${Number.isNaN(value) ? number : value}${counter}`];
  const old = countedAsOld.test(counter) && ['ひと', 'ふた'][value - 1];
  if (own || old) return own ?? old + kana;
  // 十日間 is as long as 十日, but 一日間 is no ついたち.
  const day = value > 1 && /^日./.test(counter) && special[`${value}日`];
  if (day) return day + kana.replace('にち', '');
  const [, kept = ''] = /^([時年]|[月日人]$)/.exec(counter) ?? [];
  const end = older[kept]?.[[4, 7, 9].indexOf(value % 10)];
  if (counter === '組') return nameOf(number) + kana;
  if (counter === '階' && /[3３三何]$/.test(number)) return `${nameOf(number)}がい`;
  return end
    ? nameOf(number).replace(/(よん|なな|きゅう)$/, end) + kana
    : together(nameOf(number), kana);
}

/** Without what it counts: さんびゃく, なんぜん. */
function nameOf(number: string): string {
  const [, unknown = '', known = ''] = /^([何数]?)(.*)$/.exec(number) ?? [];
  const name = kanaOf(valueOf(known)).replace(/^いち/, (one) => (/^[万億]/.test(known) ? '' : one));
  if (unknown === '') return name || 'ゼロ';
  return together(unknown === '何' ? 'なん' : 'すう', name);
}
