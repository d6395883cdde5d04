import { expect, test } from 'vitest';

import { answerHash, matchesAnswerHash } from '../../../src/core/text/answer-hash';
import { normalizeAnswer } from '../../../src/core/text/word-answer';
import type { WordPracticeMode } from '../../../src/features/word-practice/data/practice-question';
import type { Level } from '../../content/dictionary';
import { allWords } from '../../content/words';
import { wordsByLevel } from '../../practice/drill-words';
import type { Json } from '../../shared/reply';
import { dewi, TestClient } from '../../shared/test-client';
import { isRightWord, wordQuestion } from './word-questions';

const { ask, become, send } = new TestClient();

interface Shown {
  readonly qid: string;
  readonly wordId: number;
  readonly nonce: string;
  readonly answerToken: string;
  readonly choices: readonly string[];
}

/** So many answers are right, the others wrong. */
function answersTo(questions: readonly Shown[], right: number) {
  return questions.map(({ qid: questionId, nonce, answerToken: token, choices }, place) => {
    const isRight = (_: string, index: number) =>
      matchesAnswerHash({ nonce, token }, String(index));
    const answer = choices.findIndex(isRight);
    return { questionId, answer: place < right ? answer : (answer + 1) % choices.length };
  });
}

async function begin(body: object) {
  const data = await ask('/api/word-practice/session', {
    mode: 'meaning',
    count: 15,
    ...body,
  });
  return { sessionId: data.sessionId, questions: data.questions as readonly Shown[] };
}

const rideTo = (stationId: string, level = 'N5') =>
  begin({ source: 'conquest', conquest: { level, stationId } });

test.each(['N5', 'N4', 'N3', 'N2', 'N1'] as const)(
  'the wrong choices at %s are never right',
  async (level) => {
    const words = (await wordsByLevel()).get(level) ?? [];
    const some = words.filter((_, index) => index % Math.ceil(words.length / 30) === 0);
    for (const mode of ['meaning', 'word', 'listening'] satisfies WordPracticeMode[]) {
      for (const word of some) {
        const { shown, asked } = await wordQuestion(word, mode, 'id');
        const { choices: offered }: Json = shown;
        const choices = offered as readonly string[];
        expect([word.writing, new Set(choices).size]).toEqual([word.writing, 4]);
        expect(choices.every((one) => one !== '')).toBe(true);
        expect(choices.filter((_, index) => isRightWord(asked, index))).toHaveLength(1);
      }
    }
  },
);

test('a typed reading is known by the hash of its normal form', async () => {
  const words = (await wordsByLevel()).get('N5') ?? [];
  const word = words.find(({ writing }) => writing === '大きい');
  if (!word) throw new Error('Not in the list.');
  const { shown, asked } = await wordQuestion(word, 'reading', 'en');
  const { nonce, readingTokens }: Json = shown;
  expect(readingTokens).toContain(answerHash(String(nonce), normalizeAnswer('ookii')));
  const verdicts = ['おおきい', 'ookii', 'おきい', ''].map((typed) => isRightWord(asked, typed));
  expect(verdicts).toEqual([true, true, false, false]);
});

test.each([
  ['N5', '水', 'みず', 'すい'],
  ['N5', '九', 'く', 'ここの'],
  ['N5', '毎年', 'まいねん', 'まいどし'],
  ['N5', '明日', 'みょうにち', 'めいにち'],
  ['N5', '入る', 'はいる', 'いる'],
  ['N5', '一日', 'いちにち', 'ついたち'],
  ['N5', '金曜日', 'kinyoubi', 'kinyou'],
  ['N4', '開く', 'あく', 'ひろく'],
  ['N3', '平和', 'へいわ', 'ひらわ'],
])('by itself, %s %s may be typed as %s, and not as %s', async (level, writing, right, wrong) => {
  const words = (await wordsByLevel()).get(level as Level) ?? [];
  const word = words.find((one) => one.writing === writing);
  if (!word) throw new Error('Not in the list.');
  const { asked } = await wordQuestion(word, 'reading', 'en');
  expect([right, wrong].map((typed) => isRightWord(asked, typed))).toEqual([true, false]);
});

test('above N4 nobody is asked for violence, insults, names, or readings that nobody uses', async () => {
  const asked = [...(await wordsByLevel()).values()].flat();
  const names = new Set(asked.flatMap(({ writing, kana }) => [writing, `${writing} ${kana}`]));
  const unfit = '自殺 殺す 殺人 麻薬 馬鹿 野郎 処女 拷問 処刑 上田 千代'.split(' ');
  expect([...unfit, '湯気 ゆけ', '怒る いかる'].filter((one) => names.has(one))).toEqual([]);
  expect(names).toContain('湯気 ゆげ');
  expect(asked.length).toBeGreaterThan(4000);
});

test('a session is paid once, and a repeat hears the same', async () => {
  become(dewi);
  const { sessionId, questions } = await begin({ source: 'level', levels: ['N5'] });
  const answers = answersTo(questions, 12);
  const submit = (clientMutationId: string) =>
    send('/api/word-practice/submit', { sessionId, clientMutationId, answers });
  const first = await submit('one');
  expect(first.data).toMatchObject({ correctCount: 12, total: 15, accuracy: 0.8, xpEarned: 24 });
  expect(await submit('one')).toEqual(first);
  expect(await submit('two')).toMatchObject({ status: 404, code: 'SESSION_EXPIRED' });
  const collectible = first.data.collectible as readonly { wordId: number }[];
  const wordIds = collectible.map(({ wordId }) => wordId);
  const data = await ask('/api/word-practice/collect', { wordIds });
  expect(data).toEqual({ collected: wordIds.length, requested: wordIds.length });
});

test('the first station asks what is taught first', async () => {
  become(dewi);
  const { questions } = await rideTo('jy-01');
  const first = allWords.slice(0, 30).map(({ id }) => id);
  expect(first).toEqual(expect.arrayContaining(questions.map(({ wordId }) => wordId)));
});

test('a cleared station opens its neighbours on the ring, and its best ride stays', async () => {
  become(dewi);
  const ride = async (right: number) => {
    const { sessionId, questions } = await rideTo('jy-01');
    const answers = answersTo(questions, right).slice(0, right); // the others were never reached
    const clientMutationId = `ride ${right}`;
    const body = { sessionId, clientMutationId, answers };
    return await ask('/api/word-practice/submit', body);
  };
  const stations = async () => {
    const data = await ask('/api/conquest/overview');
    const [road] = data.roads as readonly { stations: readonly Json[]; nextStationId: string }[];
    return { next: road?.nextStationId, of: (at: number) => road?.stations.at(at) };
  };
  expect((await stations()).next).toBe('jy-01');
  expect(
    (
      await send('/api/word-practice/session', {
        source: 'conquest',
        conquest: { level: 'N5', stationId: 'jy-02' },
      })
    ).status,
  ).toBe(422);
  await ride(8);
  expect((await stations()).of(0)).toMatchObject({ status: 'available', stars: 0, clearCount: 0 });
  expect(await ride(15)).toMatchObject({ xpEarned: 30 + 20 + 15 });
  expect(await ride(9)).toMatchObject({ xpEarned: 18 });
  const { next, of } = await stations();
  expect(of(0)).toMatchObject({ status: 'cleared', stars: 3, bestAccuracy: 1, clearCount: 2 });
  expect([of(1)?.status, of(2)?.status, of(-1)?.status]).toEqual([
    'available',
    'locked',
    'available',
  ]);
  expect(next).toBe('jy-02');
});

test('guests get five questions and earn nothing', async () => {
  const data = await ask('/api/word-practice/sources');
  expect(data).toMatchObject({ guest: true, guestMaxQuestions: 5, levels: [{ level: 'N5' }] });
  const { sessionId, questions } = await begin({ source: 'level', levels: ['N1'] });
  const answers = answersTo(questions, 5);
  const reply = await send('/api/word-practice/submit', { sessionId, answers });
  expect(reply.data).toMatchObject({ total: 5, correctCount: 5, xpEarned: 0 });
});

test('what was missed last, on a card or in a drill, is a weak word', async () => {
  become(dewi);
  const weak = async () => (await ask('/api/word-practice/sources')).weak as { count: number };
  const { count } = await weak();
  const { sessionId, questions } = await begin({
    source: 'conquest',
    conquest: { level: 'N4', stationId: 'g-01' },
  });
  const answers = answersTo(questions, 5);
  await ask('/api/word-practice/submit', { sessionId, clientMutationId: 'x', answers });
  expect((await weak()).count).toBe(count + 10);
});
