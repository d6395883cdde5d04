import { isoText, type Time } from '../../src/core/records/time';
import { dictionary, type DictionaryWord } from '../content/dictionary';
import type { Learner, World } from '../shared/world';
import type { Study } from '../study/study';

/** The last answer that a learner gave in a drill, by the id of the word. */
interface Stored {
  readonly [wordId: string]: { readonly at: string; readonly correct: boolean };
}

const month = 30 * 86_400_000;

/** Remembers how each word went in the drills. */
export class WordAnswers {
  private readonly stored: { -readonly [K in keyof Stored]: Stored[K] };

  constructor(
    world: World,
    learner: Learner,
    private readonly study: Study,
  ) {
    this.stored = world.part(learner, 'wordAnswers', () => ({}));
  }

  /** One that comes late does not take the place of a newer answer. */
  record(wordId: number, correct: boolean, time: Time): void {
    const at = isoText(time);
    if ((this.stored[wordId]?.at ?? '') <= at) this.stored[wordId] = { at, correct };
  }

  /** Those whose last answer within a month was wrong, here or on a flashcard; the newest first. */
  async weakWords(): Promise<readonly DictionaryWord[]> {
    const { byId } = await dictionary();
    const monthAgo = isoText(Date.now() - month);
    const last = new Map(Object.entries(this.stored));
    for (const { scope, cardId, grade, occurredAt: at } of this.study.reviews) {
      if (at <= monthAgo || scope !== 'wordCards') continue;
      const [wordId = '', direction] = cardId.split(':');
      if (direction !== 'jp_to_en') continue;
      if ((last.get(wordId)?.at ?? '') < at) last.set(wordId, { at, correct: grade !== 'again' });
    }
    return Array.from(last)
      .filter(([, { at, correct }]) => !correct && at > monthAgo)
      .sort(([, a], [, b]) => b.at.localeCompare(a.at))
      .flatMap(([id]) => byId.get(Number(id)) ?? []);
  }
}
