import { expect, test } from 'vitest';

import type { Json } from '../../shared/reply';
import { dewi, TestClient } from '../../shared/test-client';

const { ask, become, send, speak } = new TestClient();
const search = (query: string) => ask<readonly Json[]>(`/api/dictionary/search?${query}`);

test('results come in pages, of one level and in the language of the learner', async () => {
  const [first, second] = [await search('q=食'), await search('q=食&page=2')];
  expect(first).toHaveLength(20);
  expect(second.map(({ id }) => id)).not.toContain(first[0]?.id);
  expect(first[0]).not.toHaveProperty('collected');
  const hard = await search('q=食&levels=N1');
  expect(new Set(hard.map(({ jlptLevel }) => jlptLevel))).toEqual(new Set(['N1']));
  speak('id');
  const [cat] = await search('q=猫');
  expect(cat).toMatchObject({ kana: 'ねこ', romaji: 'neko', glosses: ['kucing'] });
  const [high] = await search('q=mahal'); // lists show the first meaning
  expect(high).toMatchObject({ expression: '高い', glosses: ['mahal', 'tinggi'] });
});

test('a word comes with its kanji, its examples and what the learner has of it', async () => {
  become(dewi);
  const [found] = await search('q=憂鬱');
  expect(found).toMatchObject({ jlptLevel: 'N1', collected: false });
  await ask('/api/collection', { wordId: found?.id, clientMutationId: 'a' });
  expect(await ask(`/api/dictionary/words/${String(found?.id)}/full`)).toMatchObject({
    word: { kanji: [{ char: '憂' }, { char: '鬱' }], collected: true },
    examples: { page: 1, pageSize: 10 },
    collection: { collected: true, unlockedSenseIds: [expect.any(Number)], cardState: 'new' },
  });
  const { cards } = await ask<{ cards: readonly Json[] }>('/api/flashcard/queue');
  expect(cards).toContainEqual(expect.objectContaining({ wordId: found?.id, kana: 'ゆううつ' }));
});

test.each([
  ['猫', '猫', '黒い<猫>が道にいます。'],
  ['休む', '休', '少し<休><み>ませんか。'],
  ['コーヒー', undefined, null],
])('the examples of %s show it where it stands', async (writing, kanji, shown) => {
  const [found] = await search(`q=${writing}`);
  const { word, examples } = await ask<FullWord>(`/api/dictionary/words/${String(found?.id)}/full`);
  expect(word.kanji[0]?.char).toBe(kanji);
  const [first] = examples.items.map(({ tokens }) =>
    tokens.map(({ text, isTarget }) => (isTarget ? `<${text}>` : text)).join(''),
  );
  expect(first).toMatch(/<.+>/);
  if (shown) expect(first).toBe(shown);
});
interface FullWord {
  readonly word: {
    readonly kanji: readonly { readonly char: string }[];
    readonly senses: readonly { readonly partOfSpeech: readonly string[] }[];
  };
  readonly examples: {
    readonly items: readonly {
      readonly tokens: readonly { readonly text: string; readonly isTarget: boolean }[];
    }[];
  };
}

test('the page of a word begins with its first meaning, also where the next one is a remark', async () => {
  const [found] = await search('q=て');
  const { word } = await ask<{ word: Json }>(`/api/dictionary/words/${String(found?.id)}/full`);
  expect(word).toMatchObject({ expression: '～て', primaryMeaning: 'and then' });
});

test.each([
  ['食べる', 'kata kerja (-ru)'],
  ['行く', 'kata kerja (-u)'],
  ['来る', 'kata kerja (tak beraturan)'],
])('all meanings of %s name its kind in the same way', async (verb, kind) => {
  speak('id');
  const [found] = await search(`q=${verb}`);
  const { word } = await ask<FullWord>(`/api/dictionary/words/${String(found?.id)}/full`);
  expect(word.senses.length).toBeGreaterThan(1);
  const kinds = word.senses.flatMap(({ partOfSpeech }) => partOfSpeech);
  const verbs = kinds.filter((name) => name.startsWith('kata kerja ('));
  expect(new Set(verbs)).toEqual(new Set([kind]));
});

test('a kanji comes with the words that use it', async () => {
  expect(await ask('/api/dictionary/kanji/%E5%BC%B7')).toMatchObject({
    kanji: { char: '強', strokes: 11, grade: 2, freqRank: 163, jlptLevel: 'N4' },
    words: expect.arrayContaining([expect.objectContaining({ expression: '勉強' })]),
  });
  expect((await send('/api/dictionary/kanji/x')).status).toBe(404);
});

test.each([
  ['山田さんとお店で三つ', '山田[やまだ] ～さん 店[おみせ] 三つ[みっつ]'],
  ['七時に一人で行った方がいい', '～時[しちじ] 一人[ひとり] 行く[いっ] ほう[ほう] いい'],
  ['ー人で何でも食べている', '一人[ひとり] 何でも[なんでも] 食べる[たべ]'],
  ['読みやすいようだ', '読む[よみ] ～やすい'],
  ['4月1日、1日三回', '～月[しがつ] 一日[ついたち] 一日[いちにち] ～回[さんかい]'],
  [
    '十月二十四日に六個で八百円',
    '～月[じゅうがつ] ～日[にじゅうよっか] ～個[ろっこ] ～円[はっぴゃくえん]',
  ],
  ['雨が降りそう', '雨[あめ] 降る[ふり] ～そう'],
  ['駅から八分お待ちの方へ', '駅[えき] ～分[はっぷん] 待つ[おまち] 方[かた]'],
  ['10日間、二人分で¥1,500', '～日間[とおかかん] 二人[ふたり] ～分[ぶん]'],
  ['一皿200gを何千円で', '～皿[ひとさら] ～グラム ～円[なんぜんえん]'],
  ['毎週（土）と月〜水', '毎週[まいしゅう] 土曜日[ど] 月曜日[げつ] 水曜日[すい]'],
  ['まいあさ くるまを がっこうへ', '毎朝 車 学校'],
  ['お釣りが足りず、いきたい', 'おつり[おつり] 足りる[たり] 行く'],
  ['わたしはきのうともだちとえいがをみました', '私 昨日 友達 映画 見る'],
  ['あるひ、おばあさんはかわへいった。うえへとんだ', '或る 日 おばあさん 川 行く 上 飛ぶ'],
  ['かぜをひいたやまださんははをみがいてねた', '風邪 引く ～さん 歯 磨く 寝る'],
  ['さんじゅうごふんまってください', '～分 待つ'],
  ['すいませんが、わたしはたばこをすいません', 'すみません 私 たばこ 吸う'],
  ['このあいだかりたのね', 'この間 借りる'],
  ['月　英語、火　音楽', '月曜日[げつ] 英語[えいご] 火曜日[か] 音楽[おんがく]'],
  ['お腹がすいた。この先行き止まり', 'お腹[おなか] すく この 先[さき] 行き止まり[いきどまり]'],
  ['あの白い雲の上', 'あの 白い[しろい] 雲[くも] 上[うえ]'],
  ['山の下にちいさないえがある', '山[やま] 下[した] 小さな 家 ある'],
  // The last of these words is read so in a sentence of ours, and otherwise elsewhere.
  ['明日、家へ来ませんか。家へ', '明日[あした] 家[うち] 来る[き] 家[いえ]'],
])('in %s the words are %s', async (text, expected) => {
  const { tokens } = await ask<{ tokens: readonly Json[] }>('/api/dictionary/analyze', { text });
  const words = tokens.flatMap(({ text: written, reading, word }) => {
    const name = (word as Json | null)?.expression ?? written;
    const isKanji = /\p{Script=Han}/u.test(String(written));
    return word || isKanji ? [isKanji ? `${String(name)}[${String(reading)}]` : name] : [];
  });
  expect(words.join(' ')).toBe(expected);
});

test('a text is broken into words, inflected ones too', async () => {
  const analysis = await ask<{ tokens: readonly Json[] }>('/api/dictionary/analyze', {
    text: '猫が魚を食べました。\ud842',
  });
  const words = analysis.tokens.map(({ text, word }) => [text, (word as Json | null)?.expression]);
  expect(words.slice(0, 5)).toEqual([
    ['猫', '猫'],
    ['が', undefined],
    ['魚', '魚'],
    ['を', undefined],
    ['食べ', '食べる'],
  ]);
  const long = await ask('/api/dictionary/analyze', {
    text: `${'9'.repeat(999)}円${'猫'.repeat(5000)}`,
  });
  expect(long).toMatchObject({ truncated: true, analyzedLength: 2000 });
  const foreign = await ask('/api/dictionary/analyze', { text: 'selamat pagi' });
  expect(foreign).toMatchObject({ hasJapanese: false, tokens: [] });
});
