import { beforeEach, expect, test } from 'vitest';

import { Session } from '../../core/account/account';
import { sessionProvider } from '../../core/account/session';
import { ApiFailure, err } from '../../core/network/failure';
import { networkClassProvider } from '../../core/platform/connectivity';
import { HeldClock } from '../../core/platform/held-clock';
import { SoundCues, soundCuesProvider } from '../../core/senses/sound-cues';
import { Container } from '../../core/state/container';
import { override } from '../../core/state/provider';
import { kanaQuizControllerProvider, type KanaQuizController } from './kana-quiz-controller';
import { inMemoryKanaQuiz, kanaQuizRepositoryProvider } from './kana-quiz-repository';

const offline = err(ApiFailure.network({ kind: 'offline' }));
let clock: HeldClock;
let quiz: KanaQuizController;
let isOffline: boolean;
let sentKeys: string[];

beforeEach(async () => {
  clock = new HeldClock();
  isOffline = false;
  sentKeys = [];
  const server = inMemoryKanaQuiz(clock);
  const container = new Container([
    override(sessionProvider, () => Session.guest()),
    override(networkClassProvider, () => 'wifi'),
    override(soundCuesProvider, () => new SoundCues(() => 0)),
    override(kanaQuizRepositoryProvider, () => ({
      ...server,
      check: (...asked) => (isOffline ? Promise.resolve(offline) : server.check(...asked)),
      submit: async (key, count, hear) => {
        sentKeys.push(key);
        if (isOffline) hear(offline);
        else await server.submit(key, count, hear);
      },
    })),
  ]);
  container.listen(kanaQuizControllerProvider, () => {});
  quiz = container.control(kanaQuizControllerProvider);
  void quiz.start();
  await reply();
});

const reply = () => clock.pass(300);

async function answer(...sounds: string[]) {
  for (const sound of sounds) {
    void quiz.answer(sound);
    await reply();
    void quiz.next();
    await reply();
  }
}

test('the first press counts, and only in the session that it was made in', async () => {
  void quiz.answer('nu');
  void quiz.answer('me');
  expect(quiz.state).toMatchObject({ picked: 'nu', correct: null });
  void quiz.start();
  await reply();
  expect(quiz.state).toMatchObject({ picked: null, session: { phase: 'running' } });
  expect(quiz.state.session.results.size).toBe(0);
});

test('an answer that did not arrive can be given again', async () => {
  isOffline = true;
  await quiz.answer('nu');
  expect(quiz.state).toMatchObject({ picked: null, session: { failure: { is: 'network' } } });
  isOffline = false;
  await answer('nu');
  expect(quiz.state.session).toMatchObject({ index: 1, streak: 1, failure: null });
});

test('a result that did not arrive is sent again under the same key', async () => {
  await answer('nu', 'me', 'a');
  void quiz.answer('a');
  await reply();
  isOffline = true;
  await quiz.next();
  expect(quiz.state.session.phase).toBe('feedback');
  isOffline = false;
  void quiz.next();
  void quiz.next();
  await reply();
  expect(quiz.state).toMatchObject({ result: 15, session: { phase: 'summary' } });
  expect([sentKeys.length, new Set(sentKeys).size]).toEqual([2, 1]);
});
