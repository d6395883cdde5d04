import { isCollected } from '../../models/flashcards';
import type { Prefs } from '../../platform/prefs';
import {
  isTrue,
  mapOrEmpty,
  readJsonIntOrZero,
  stringOrNull,
  type JsonObject,
} from '../../records/json/values';
import type { Time } from '../../records/time';
import type { CardRow } from '../tables/schema';
import type { NewWord } from './new-words';

const key = 'velunkora_sent_words';

/** The words that work has brought which has left this device, until the server has told of them. */
export class SentWords {
  constructor(private readonly own: Prefs) {}

  get all(): readonly NewWord[] {
    return Object.entries(this.noted).map(([wordId, word]) => {
      const { at, wasKnown, level } = mapOrEmpty(word);
      return {
        wordId: Number(wordId),
        at: readJsonIntOrZero(at),
        wasKnown: isTrue(wasKnown),
        level: stringOrNull(level),
      };
    });
  }

  /** What has brought a word first counts. */
  note(words: readonly NewWord[], sentAt: Time): void {
    if (words.length === 0) return;
    const news = words.map(({ wordId, ...word }) => [wordId, { ...word, sentAt }]);
    this.own.writeJson(key, { ...Object.fromEntries(news), ...this.noted });
  }

  /** The server has taken a review back. `before` is its card as it was then, and is again. */
  takeBack({ wordId, ...before }: CardRow): void {
    if (!isCollected(before)) this.keep((id) => id !== String(wordId));
  }

  /** What had arrived by then is among the figures that the server has told. */
  forget(until: Time): void {
    this.keep((_, { sentAt }) => readJsonIntOrZero(sentAt) > until);
  }

  private keep(isWanted: (wordId: string, word: JsonObject) => boolean): void {
    const wanted = Object.entries(this.noted).filter(([id, word]) =>
      isWanted(id, mapOrEmpty(word)),
    );
    if (wanted.length > 0) this.own.writeJson(key, Object.fromEntries(wanted));
    else this.own.remove(key);
  }

  private get noted(): JsonObject {
    return this.own.readJson(key) ?? {};
  }
}
