import { expect, test } from 'vitest';

import { romajiOf } from '../../../src/core/text/romaji-of';
import { passages } from '../../course/passages';
import { isSpoken, spokenWords } from '../../japanese/spoken-words';
import { asReadBy } from '../../practice/typed-readings';
import { hearWords } from './reading-check';

const wordsOf = (text: string) => spokenWords(text).filter(isSpoken);
const words = wordsOf(
  '私[わたし]は、東京[とうきょう]の大[おお]きい図書館[としょかん]で本[ほん]を読[よ]みました。',
);

/** The words that were not heard, each with what was typed for it. */
const missed = (typed: string) =>
  hearWords(words, typed).flatMap((one, index) =>
    one.isRight ? [] : [`${words[index]?.text}:${one.typed ?? ''}`],
  );

test.each([
  ['watashi wa toukyou no ookii toshokan de hon o yomimashita', []],
  ['Watashi ha Tōkyō no oukii tosyokan de hon wo yomimasita.', []],
  ['watashiwatoukyounoookiitoshokandehonoyomimashita', []],
  ['わたしは とうきょうの おおきい としょかんで ほんを よみました。', []],
  ['watashi toukyou no ookii toshokan de hon o yomimashita', ['は:']],
  ['watashi wa tokyo no ookii toshokan de hon o yomimashita', ['東京:tokyo']],
  ['watashi wa toukyou no totemo ookii toshokan de zasshi o yomimashita', ['本:zasshi']],
  ['watashiwa toukyouno toshokande hono yomimashita', ['大きい:']],
  ['watashiwatoukyounoookiitoshokandezasshioyomimashita', ['本:zasshi']],
  ['', words.map(({ text }) => `${text}:`)],
])('a reading typed as "%s"', (typed, expected) => {
  expect(missed(typed)).toEqual(expected);
});

test('shimbun is as good as shinbun', () => {
  const heard = hearWords(wordsOf('三枚[さんまい]の新聞[しんぶん]'), 'sammai no shimbun');
  expect(heard.map(({ isRight }) => isRight)).toEqual([true, true, true]);
});

test.each(passages.map(({ title, paragraphs }) => [title, paragraphs] as const))(
  'whoever types all words of %s as they are shown in romaji is right',
  (_, paragraphs) => {
    const all = paragraphs.flatMap(wordsOf);
    const heard = hearWords(all, all.map(({ sound }) => romajiOf(sound)).join(' '));
    expect(heard.filter(({ isRight }) => !isRight)).toEqual([]);
  },
);

test.each([
  ['asu watakushi wa uchi ni imasu', []],
  ['ashita watashi wa ie ni imasu', []],
  ['asa watashi wa yado ni imasu', ['明日', '家']],
])('a word may be read in any way that is right by itself: %s', (typed, wrong) => {
  const text = '明日[あした]、私[わたし]は家[いえ]にいます。';
  const spoken = wordsOf(asReadBy(typed, text));
  const heard = hearWords(spoken, typed);
  expect(spoken.filter((_, at) => !heard[at]?.isRight).map((word) => word.text)).toEqual(wrong);
});

test('日本 may be read as にっぽん in every text, also beside 日本語', () => {
  const texts = passages.map(({ paragraphs }) => paragraphs.join('\n'));
  const misread = texts.flatMap((text) => {
    const said = text.replaceAll('日本[にほん]', '日本[にっぽん]');
    const typed = wordsOf(said).map(({ sound }) => romajiOf(sound));
    return hearWords(wordsOf(asReadBy(typed.join(' '), text)), typed.join(' ')).filter(
      ({ isRight }) => !isRight,
    );
  });
  expect(misread).toEqual([]);
});

test('who types only the beginning of a long text is heard there', () => {
  const all = passages.flatMap(({ paragraphs }) => paragraphs.slice(0, 1)).flatMap(wordsOf);
  const typed = all.slice(0, 12).map(({ sound }) => sound);
  const heard = hearWords(all.slice(0, 150), typed.join(' '));
  expect(heard.map(({ isRight }) => isRight).lastIndexOf(true)).toBe(11);
  expect(heard.filter(({ isRight }) => isRight)).toHaveLength(12);
});

test('the last word that was typed is found where it belongs, also when it is wrong', () => {
  const text = passages.find(({ translatedTitle }) => translatedTitle.en === 'To Kyoto by bus');
  const all = (text?.paragraphs ?? []).flatMap(wordsOf);
  const heard = hearWords(all, 'senshuu tomodachi to basu de toukyou e');
  expect(heard.flatMap(({ typed }) => typed ?? []).join(' ')).toBe(
    'senshuu tomodachi to basu de toukyou e',
  );
  expect(heard[5]).toEqual({ isRight: false, typed: 'toukyou' });
});
