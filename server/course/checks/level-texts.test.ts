import { expect, test } from 'vitest';

import { containsKanji, katakanaToHiragana } from '../../../src/core/text/kana';
import { grammarPointsOfN4 } from '../../content/grammar';
import { inKana, piecesOf, withoutReadings, type AnnotatedText } from '../../content/text-tables';
import { allWords, wordsOfN4 } from '../../content/words';
import { textWords } from '../../japanese/text-words';
import { tokensOf } from '../../japanese/tokenizer';
import { sentencesOf } from '../level-texts';
import { tracks } from '../outline';
import { grammarOfN4 } from './n4-grammar-uses';
import { Taught } from './taught';

/** The tokenizer errs, or knows another reading first. */
const readOtherwise = new Set(
  `日本[にほん] 日本人[にほんじん] 何[なん] 何色[なにいろ] 木の下[きのした] 弾き[ひき] 降り[ふり] 下り[おり] 開き[あき] 開い[あい]
  難い[にくい] 甘かっ[あまかっ] 正しく[ただしく] 一[いっ] 十[じゅっ] 二十[にじゅっ] 三十[さんじゅっ] 三百人[さんびゃくにん]
  八百円[はっぴゃくえん] 千八百七十二年[せんはっぴゃくななじゅうにねん] 四時[よじ] 七時[しちじ] 七時半[しちじはん] 九時[くじ]
  五分[ごふん] 十分[じゅっぷん] 二十分[にじゅっぷん] 三十分[さんじゅっぷん] 一日中[いちにちじゅう] 二日前[ふつかまえ]
  一週間[いっしゅうかん] 一週間前[いっしゅうかんまえ] 四年間[よねんかん] 十七日[じゅうしちにち] 八歳[はっさい]
  十八歳[じゅうはっさい] 五十八歳[ごじゅうはっさい] 九十歳[きゅうじゅっさい] 一本[いっぽん] 一匹[いっぴき] 三匹[さんびき]
  六個[ろっこ] 十個[じゅっこ] 百個[ひゃっこ] 一冊[いっさつ] 二十冊[にじゅっさつ] 一箱[ひとはこ]`.split(
    /\s+/,
  ),
);

test('every kanji has a reading above it, and the right one', () => {
  const taught = new Set(allWords.map(({ writing, kana }) => `${writing}[${kana}]`));
  const misread = [...sentencesOf('N5'), ...sentencesOf('N4')].flatMap((text) =>
    doubtfulIn(text.replaceAll(' ', '')).filter(
      (pair) => !taught.has(pair) && !readOtherwise.has(pair),
    ),
  );
  expect(misread).toEqual([]);
});

/** Right in two ways, or only clear from what stands around it. */
const openToBoth = /昨夜|家へ来ませんか|が十あります|山を下り|郵便局の方|はく物/;

test('where a text comes without readings, it is read in the same way', async () => {
  const misread: string[] = [];
  for (const text of [...sentencesOf('N5'), ...sentencesOf('N4')]) {
    const words = await textWords(withoutReadings(text));
    const read = words.map(({ reading }) => reading).join('');
    const isSame = read === katakanaToHiragana(inKana(text)).replace(/\s/g, '');
    if (!isSame && !openToBoth.test(withoutReadings(text))) misread.push(text);
  }
  expect(misread).toEqual([]);
});

/** Where the tokenizer reads something else. Both are compared from one end of a word that they share to the next. */
function doubtfulIn(text: AnnotatedText): readonly string[] {
  const ours = piecesOf(text).flatMap(({ text: written, reading }) =>
    reading ? [[written, reading]] : Array.from(written, (letter) => [letter, letter]),
  );
  const theirs = tokensOf(withoutReadings(text)).map(({ surface, reading }) => [surface, reading]);
  const [ends, otherEnds] = [endsOf(ours), endsOf(theirs)];
  const shared = [...ends.keys()].filter((end) => otherEnds.has(end));
  return shared.flatMap((end, at) => {
    const start = shared[at - 1] ?? 0;
    const [read, other] = [ends, otherEnds].map((one) =>
      katakanaToHiragana((one.get(end) ?? '').slice(one.get(start)?.length ?? 0)),
    );
    const written = withoutReadings(text).slice(start, end);
    return containsKanji(written) && read !== other ? [`${written}[${read}]`] : [];
  });
}

/** What was read up to the end of each piece. */
function endsOf(pieces: readonly (readonly string[])[]): ReadonlyMap<number, string> {
  const ends = new Map<number, string>();
  let [end, read] = [0, ''];
  for (const [written = '', kana = ''] of pieces) {
    end += written.length;
    read += kana;
    ends.set(end, read);
  }
  return ends;
}

/** Names, forms that the tokenizer takes for words, and what the title of a text explains. */
const alsoKnown =
  'シェア ハウス 象 将軍 おじいちゃん お客 お客様 お寺 お正月 お送り お待ち もう少し もう一度 次に 何と 本当は 早くから 年間 医学部 結婚式 十二月 正しく 待たさ させ 降り続き'.split(
    ' ',
  );

test('the sentences and texts of N4 use only words that are taught by then', () => {
  const taught = new Taught();
  for (const unit of tracks.flatMap(({ units }) => units)) {
    unit.lessons.forEach((lesson) => taught.learn(lesson));
    taught.finish(unit);
  }
  wordsOfN4.forEach((word) => taught.learnWord(word));
  for (const name of alsoKnown) taught.meet(name);
  for (const { writing, wordClass } of allWords) {
    if (wordClass === 'v5') taught.meet(abilityOf(writing));
  }
  expect(sentencesOf('N4').flatMap((text) => taught.faultsInSentence(text))).toEqual([]);
});

/** 読める of 読む. */
const abilityOf = (verb: string): string =>
  `${verb.slice(0, -1)}${'えけげせてねべめれ'.charAt('うくぐすつぬぶむる'.indexOf(verb.slice(-1)))}る`;

test('no grammar sentence of N4 uses a point that comes later', () => {
  const titles = grammarPointsOfN4.map(({ title }) => title);
  expect(Object.keys(grammarOfN4).filter((title) => !titles.includes(title))).toEqual([]);
  const early = grammarPointsOfN4.flatMap(({ clozes }, place) =>
    clozes.flatMap(({ sentence, answers: [answer = ''] }) => {
      const text = withoutReadings(sentence.replace('{blank}', answer));
      const later = titles.slice(place + 1).filter((title) => grammarOfN4[title]?.test(text));
      return later.map((title) => `${title} comes later: ${text}`);
    }),
  );
  expect(early).toEqual([]);
});

test('sentences have no letters that are not Japanese', () => {
  const texts = [...sentencesOf('N5'), ...sentencesOf('N4')].map(withoutReadings);
  expect(texts.filter((text) => /[a-zA-Z0-9,.!?[\]{}<>]/.test(text))).toEqual([]);
});
