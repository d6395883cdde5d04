/*
 * Plays a learner through 21 simulated days and checks which cards each day brings. After choosing
 * N4 on the opening screens, the test sets the clock to each day in turn, looks at the home screen
 * and lets Life study until nothing is due. Life reads the hub and the cards afresh for each
 * round, pushes its answers and moves the time on, so the faked Date and the device's own clock
 * have to move together.
 */
import { expect, onTestFinished, test, vi } from 'vitest';

import { allWords } from '../../server/content/words';
import { apiClientProvider } from '../core/account/api';
import { budi } from '../core/account/test-device';
import { TestLearner } from '../core/account/test-learner';
import { CardKind, cardKinds, cardScopes } from '../core/models/card-kinds';
import { ignoreData } from '../core/network/client';
import { mapOrEmpty, type JsonObject } from '../core/records/json/values';
import { isoText } from '../core/records/time';
import { openScreen } from './open-screen';

const [minute, day] = [60_000, 86_400_000];

test('who begins with N4 meets new words of N4 every day, and the easier ones a few at a time', async () => {
  const start = Date.UTC(2026, 2, 2, 5);
  // With just Date faked, timers still run, so awaited requests can finish while the days jump.
  vi.useFakeTimers({ toFake: ['Date'], now: start });
  onTestFinished(() => void vi.useRealTimers());
  const learner = await TestLearner.signedIn(budi);
  const begin = await openScreen(learner, '/', { asks: true });
  await begin.press(/^Pass the JLPT/);
  await begin.press('Next');
  await begin.press(/^N4/);
  await begin.press('Start learning');

  const life = new Life(learner);
  for (let date = 0; date < 21; date++) {
    life.moveTo(start + date * day);
    const home = await openScreen(learner, '/');
    await home.see(date === 0 ? 'Read a text at your level' : 'Show what you know N5 exam');
    expect(home.text).not.toMatch(/kana|hiragana|foundation|first lesson/i);
    const { fresh, known } = await life.study();
    // The day stands in both arrays so that a failure tells on which of the 21 days it happened.
    expect([date, fresh]).toEqual([date, Array(20).fill('N4')]);
    expect(known).toBeLessThan(100);
  }
});

interface Row {
  readonly scope: string;
  readonly data: JsonObject;
}

const levels = new Map<unknown, string>(allWords.map(({ id, level }) => [id, level]));

/** Studies on another device, and forgets a card now and then. */
class Life {
  private answers = 0;

  constructor(private readonly learner: TestLearner) {}

  moveTo(time: number): void {
    vi.setSystemTime(time);
    this.learner.device.clock.set(time);
  }

  /** Answers all that is due, and once more what comes back on the same day. */
  async study() {
    const fresh: unknown[] = [];
    let known = 0;
    for (let due = await this.due(); due.length > 0; due = await this.due()) {
      // Building the entries also advances the answer counter, so each card must pass through here
      // once per round.
      const entries = due.map((card) => this.answer(card));
      await this.api.postJson('/api/sync/push', ignoreData, { entries });
      const isNew = ({ data }: Row) => data.state === 'new';
      // A card whose word is not in the list gives undefined here, which fails the comparison with
      // 'N4' instead of going unnoticed.
      fresh.push(...due.filter(isNew).map(({ data }) => levels.get(data.wordId)));
      known += due.filter(({ data }) => data.state === 'review').length;
      // Cards that come back within 11 minutes are found in the next round; without this step the
      // clock would stand still.
      this.moveTo(Date.now() + 11 * minute);
    }
    return { fresh, known };
  }

  private get api() {
    return this.learner.container.read(apiClientProvider);
  }

  /** As a device finds them: all that are due, and the first of the new ones. */
  private async due(): Promise<readonly Row[]> {
    const { queue } = await this.read('/api/flashcard/hub');
    const page = await this.read(`/api/sync/pull?scopes=${cardScopes.join()}&since=all&limit=9999`);
    const now = isoText(Date.now());
    // Compared as text, which follows time as long as both are ISO texts of one format. A card
    // without a due time becomes 'undefined', sorts after the digits and is left out.
    const cards = (page.changes as readonly Row[]).filter(({ data }) => String(data.due) <= now);
    const isNew = ({ data }: Row) => data.state === 'new';
    const unseen = cards
      .filter(isNew)
      .sort((a, b) => (String(a.data.due) < String(b.data.due) ? -1 : 1));
    // Caps the new cards at what the hub still allows today. If the hub gave no number, this would
    // be NaN, and slice(0, NaN) takes none.
    const left = Number(mapOrEmpty(queue).newRemainingToday);
    return [...cards.filter((card) => !isNew(card)), ...unseen.slice(0, left)];
  }

  private async read(path: string): Promise<JsonObject> {
    const answer = await this.api.getFresh(path, mapOrEmpty);
    return answer.is === 'Ok' ? answer.value : expect.fail(path);
  }

  private answer({ scope, data }: Row) {
    const kind = CardKind.members.find((one) => cardKinds[one].scope === scope) ?? 'word';
    // Counted up before use, so answers 10, 20, 30 and so on are 'again', and the mutation id
    // below carries the same number. The count runs on across days, which keeps the ids distinct.
    const grade = ++this.answers % 10 === 0 ? 'again' : 'good';
    return {
      clientMutationId: `answer ${this.answers}`,
      kind: cardKinds[kind].change,
      occurredAt: isoText(Date.now()),
      payload: { ...data, grade, mode: 'scheduled' },
    };
  }
}
