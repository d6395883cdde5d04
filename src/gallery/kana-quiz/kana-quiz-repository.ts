import { provider } from '../../core/account/provider';
import type { Hear } from '../../core/data/outbox/outbox';
import { Ok, type Result } from '../../core/network/failure';
import { clockProvider, type Clock } from '../../core/platform/clock';
import type { Time } from '../../core/records/time';
import { kanaByChar } from '../../core/text/kana-table';

export interface KanaQuestion {
  readonly kana: string;
  readonly choices: readonly string[];
}

/** What a server would do. Each answer is a `Result`; none throws. */
interface KanaQuizRepository {
  serverNow(): Time;
  questions(): Promise<Result<readonly KanaQuestion[]>>;
  /** Tells the right sound. */
  check(question: KanaQuestion, answer: string): Promise<Result<string>>;
  /** Tells the XP earned, by way of the outbox. The same key brings them once. */
  submit(key: string, rightAnswers: number, hear: Hear<number>): Promise<void>;
}

export const kanaQuizRepositoryProvider = provider(
  'kanaQuizRepository',
  (ref): KanaQuizRepository => inMemoryKanaQuiz(ref.watch(clockProvider)),
);

const choices = ['nu', 'me', 'a', 'o'];

export function inMemoryKanaQuiz(clock: Clock): KanaQuizRepository {
  const answer = <T>(value: T) =>
    new Promise<Result<T>>((done) => clock.after(300, () => done(Ok(value))));
  return {
    serverNow: () => clock.now(),
    questions: () => answer(['ぬ', 'め', 'あ', 'お'].map((kana) => ({ kana, choices }))),
    check: ({ kana }) => answer(kanaByChar().get(kana)?.romaji ?? ''),
    submit: async (_, rightAnswers, hear) => hear(await answer(rightAnswers * 5)),
  };
}
