import { isKanaOnly } from '../../../src/core/text/kana';
import { once } from '../../../src/core/text/once';
import { alignReading } from '../../../src/core/text/ruby';
import { dictionary, type DictionaryWord } from '../../content/dictionary';
import type { AnnotatedText } from '../../content/text-tables';
import { readingOfCount } from '../numbers';
import type { Joint } from './endings';
import { formsOf, type Form } from './forms';
import { seenInSentences, type SeenInSentences } from './seen-in-sentences';

/** A word as it may stand in a text in kana. */
export interface SoundedWord {
  readonly kana: string;
  /** As others write it: 食[た]べ物[もの]. */
  readonly written: AnnotatedText;
  /** 食[た], and 物[もの]; null where it has no kanji. */
  readonly firstPair: string | null;
  readonly lastPair: string | null;
  readonly joint: Joint;
  /** The rarer, the higher: one more for a word that is seen almost three times less often. */
  readonly cost: number;
}

/** By the kana of each of their forms. */
export const soundedWords = once(async () => {
  const [{ words }, seen] = [await dictionary(), await seenInSentences()];
  const byKana = new Map<string, SoundedWord[]>();
  const ours = new Set(words.filter(({ isOurs }) => isOurs).map(({ writing }) => writing));
  // What we teach is rarely read otherwise: 入る as いる.
  const likely = words.filter(({ writing, isOurs }) => isOurs || !ours.has(writing));
  const all = [...likely.flatMap((word) => soundedForms(word, seen)), ...counts(words, seen)];
  for (const word of all.filter(({ kana }) => /^[ぁ-ゖー]+$/.test(kana))) {
    const alike = byKana.get(word.kana);
    const isSame = (one: SoundedWord) => one.written === word.written && one.joint === word.joint;
    if (!alike) byKana.set(word.kana, [word]);
    else if (!alike.some(isSame)) alike.push(word);
  }
  return byKana;
});

/** What stands behind nouns, without what counts. */
export const suffixes = /^～(さん|ちゃん|君|様|たち|人|語|屋|ごろ|側|員|方|ずつ|おき|目)$/;
/** Endings are known by themselves, and single numbers are put together with others. */
const noWords =
  /^(～.*|[一二三四五六七八九十百千万億]|時半|ただ今|です|だ|ます|でしょう|だろう|ください)$/;

function soundedForms(word: DictionaryWord, seen: SeenInSentences): readonly SoundedWord[] {
  const { writing, kana, isOurs, level } = word;
  if (suffixes.test(writing)) {
    return [sounded({ kana: kana.slice(1), writing: writing.slice(1), joint: 'suffix' }, 3)];
  }
  if (noWords.test(writing) || /particle|suffix$|prefix/.test(classesOf(word))) return [];
  const forms = formsOf(word).map((form) => sounded(form));
  const times = isKanaOnly(writing) ? timesInKana(word) : timesWritten(forms, seen);
  if (!isOurs && times < 2) return [];
  // Who writes こーひー has learned no katakana yet.
  const isOdd = /^[ァ-ヶー]/.test(writing);
  const more = (isOurs || level === 'N5' ? 0 : 2.5) + (isOdd ? 2 : 0);
  const cost = costOf(times + timesLearned(word)) + more;
  return forms
    .filter(({ joint }) => isOurs || !isRare(joint))
    .map((form) => ({ ...form, cost: cost + (isUnlikely(form) ? 2 : 0) }));
}

/**
 * In いぬがいる somebody is there, and nobody needs anything; in バスがなくなる nobody dies. しおとって
 * names no handle.
 */
const isUnlikely = (form: SoundedWord): boolean =>
  isRare(form.joint) ||
  isShort(form) ||
  /^(要\[い\]る$|亡\[な\]く|取\[と\]っ手)/.test(form.written);

/** 書けば, 書こう and 書ける. */
const isRare = (joint: Joint): boolean => ['e', 'o', 'able'].includes(joint);
/** 目 and 手 are found in many words. */
const isShort = ({ kana, joint }: SoundedWord) => kana.length === 1 && joint === 'noun';

function sounded({ kana, writing, joint }: Form, cost = 0): SoundedWord {
  const parts = alignReading(writing, kana).map(({ text, reading }) =>
    reading ? `${text}[${reading}]` : text,
  );
  const pairs = parts.filter((part) => part.endsWith(']'));
  const [firstPair = null, lastPair = null] = [pairs[0], pairs.at(-1)];
  return { kana, written: parts.join(''), firstPair, lastPair, joint, cost };
}

const costOf = (times: number): number => Math.log(60_000 / (times + 0.3));

const classesOf = ({ senses }: DictionaryWord): string => senses[0]?.classes.join() ?? '';

/** 上[あ]げ belongs to 上げる, and not to 上がる. */
function timesWritten(forms: readonly SoundedWord[], seen: SeenInSentences): number {
  const [first] = forms;
  // 話[はな]し is a noun, too.
  const ends = forms.filter(({ joint }) => joint !== 'i').map(endOf);
  const times = [...new Set(ends)].reduce((sum, end) => sum + seen.timesOf(end), 0);
  if (!first?.firstPair || first.firstPair === first.lastPair) return times;
  return Math.min(times, seen.timesOf(first.firstPair));
}

function endOf({ written, lastPair }: SoundedWord): string {
  const start = written.lastIndexOf(lastPair ?? '');
  return written.slice(start, start + (lastPair?.length ?? 0) + 1);
}

const verb = /(ichidan|godan|する|irregular) verb/;

/** What has no kanji cannot be counted in sentences: it stands anywhere in them. */
function timesInKana(word: DictionaryWord): number {
  const classes = classesOf(word);
  if (classes.startsWith('noun') || /^[ァ-ヶ]/.test(word.writing)) return 5;
  const often = /expression/.test(classes) ? 3 : verb.test(classes) ? 50 : 100;
  return often * (word.level === 'N5' ? 4 : 1);
}

/** Learners write what they have learned. */
const timesLearned = ({ level, isOurs }: DictionaryWord): number =>
  level === 'N5' ? 60 : level === 'N4' ? 15 : isOurs ? 1 : 0;

const digits = Array.from('一二三四五六七八九');
const tens = ['十', ...digits.slice(1).map((digit) => `${digit}十`)];
const others = tens.flatMap((ten) => [ten, ten.replace('十', '百'), ten.replace('十', '千')]);
const numbers = [...digits, ...others, ...digits.map((digit) => `${digit}万`)];

/** 三人 and 何時. Longer ones are put together: 三十[さんじゅう] and 五分[ごふん]. */
function counts(words: readonly DictionaryWord[], seen: SeenInSentences): readonly SoundedWord[] {
  const counters = words.filter((word) => classesOf(word) === 'counter');
  const counted = [...digits, '十', '百', '千', '万', '何'].flatMap((number) =>
    counters.map(({ writing, kana, level }) => {
      const name = writing.slice(1);
      const heard = readingOfCount(number, name, kana.slice(1));
      const count = sounded({ kana: heard, writing: number + name, joint: 'count' });
      return { ...count, cost: costOf(seen.timesOf(count.written) + (level === 'N5' ? 3 : 1)) };
    }),
  );
  const alone = numbers.map((writing) =>
    sounded({ kana: readingOfCount(writing), writing, joint: 'number' }, 8),
  );
  return [...counted, ...alone];
}
