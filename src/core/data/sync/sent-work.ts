import { apiClientProvider } from '../../account/api';
import { provider } from '../../account/provider';
import { isCollected } from '../../models/flashcards';
import type { ApiClient } from '../../network/client';
import { clockProvider, type Clock } from '../../platform/clock';
import { ownPrefs, type Prefs } from '../../platform/prefs';
import { isTrue, mapOrEmpty, readJsonIntOrZero, type JsonObject } from '../../records/json/values';
import type { Time } from '../../records/time';
import { utcDayWindow } from '../../records/utc-day';
import type { CardRow } from '../tables/schema';
import type { NewWord } from './new-words';

const markKey = 'velunkora_work_mark';
const daysKey = 'velunkora_sent_work';
const wordsKey = 'velunkora_sent_words';

/**
 * The days of work that has left this device, and the words that it has brought, until the server has told of
 * them: the line may last for the one and not for the other.
 */
export class SentWork {
  constructor(
    private readonly own: Prefs,
    private readonly api: ApiClient,
    private readonly clock: Clock,
  ) {}

  /** Another one after each piece of work. */
  get mark(): string {
    return this.own.read(markKey) ?? '';
  }

  /** Something was done here: who keeps figures knows at the next start whether they still hold. */
  noteWork(): void {
    this.own.write(markKey, String(Number(this.mark) + 1));
  }

  get days(): readonly Time[] {
    return Object.keys(this.read(daysKey)).map(Number);
  }

  get words(): readonly NewWord[] {
    return Object.entries(this.read(wordsKey)).map(([wordId, word]) => {
      const { at, wasKnown } = mapOrEmpty(word);
      return { wordId: Number(wordId), at: readJsonIntOrZero(at), wasKnown: isTrue(wasKnown) };
    });
  }

  /** For work of which only the server could say that it has brought XP. `at`: when it was done. */
  noteXp(at: Time = this.api.serverNow()): void {
    this.note([utcDayWindow(at).start], []);
  }

  note = (days: readonly Time[], words: readonly NewWord[]): void => {
    const sentAt = this.clock.now();
    this.add(daysKey, Object.fromEntries(days.map((day) => [day, { sentAt }])));
    this.add(
      wordsKey,
      Object.fromEntries(words.map(({ wordId, ...word }) => [wordId, { ...word, sentAt }])),
    );
  };

  /** The server has taken a review back. `before` is its card as it was then, and is again. */
  takeBack({ wordId, ...before }: CardRow): void {
    if (!isCollected(before)) this.keep(wordsKey, (id) => id !== String(wordId));
  }

  /** What had arrived by then is among the figures that the server has told. */
  forget(until: Time): void {
    const isLater = (_: string, { sentAt }: JsonObject) => readJsonIntOrZero(sentAt) > until;
    this.keep(daysKey, isLater);
    this.keep(wordsKey, isLater);
  }

  private add(key: string, news: JsonObject): void {
    if (Object.keys(news).length > 0) this.own.writeJson(key, { ...this.read(key), ...news });
  }

  private keep(key: string, isWanted: (name: string, noted: JsonObject) => boolean): void {
    const noted = Object.entries(this.read(key));
    const wanted = noted.filter(([name, value]) => isWanted(name, mapOrEmpty(value)));
    if (wanted.length > 0) this.own.writeJson(key, Object.fromEntries(wanted));
    else this.own.remove(key);
  }

  private read(key: string): JsonObject {
    return this.own.readJson(key) ?? {};
  }
}

export const sentWorkProvider = provider(
  'sentWorkProvider',
  (ref) =>
    new SentWork(ref.watch(ownPrefs), ref.watch(apiClientProvider), ref.watch(clockProvider)),
);
