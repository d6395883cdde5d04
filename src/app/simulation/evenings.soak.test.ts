/*
 * Plays random evenings of study and checks that the home page told the truth while offline. An
 * evening may begin with study online, then fetches ahead, goes offline and studies on, notes
 * home's figures, reconnects, syncs and notes them again. The offline figures must equal the later
 * ones, apart from what home marked as unknown, what a second device may have changed, and reviews
 * that new cards may have added to. The dice are seeded, and a failure prints the seed with the
 * trace of acts, so the same evening can be played again.
 */
import { expect, test } from 'vitest';

import { wordsOfN4 } from '../../../server/content/words';
import { budi, dewi, TestDevice } from '../../core/account/test-device';
import { Dice } from '../../core/data/database/test-dice';
import { ReviewGrade } from '../../core/models/flashcards';
import { deepEquals } from '../../core/records/equality';
import { reviewLineProvider } from '../../features/flashcards/data/review-line';
import { fetchFirstCards } from '../../features/flashcards/hub/first-cards';
import { reviewRepositoryProvider } from '../../features/flashcards/session/review-repository';
import { homeControllerProvider } from '../../features/home/data/home-controller';
import type { HomeFigure } from '../../features/home/data/home-summary';
import { fetchPathAhead, nextHere } from '../../features/learn/path/path-ahead';
import { inSession, Traveller } from '../test-traveller';

const [minute, hour, day] = [60_000, 3_600_000, 86_400_000];

type Act = (learner: Traveller, dice: Dice) => Promise<unknown>;

/** Some cards of a session, with whatever grades. */
const review =
  (isNew: boolean): Act =>
  async (learner, dice) => {
    const { store, ownerId, now } = learner.container.read(reviewLineProvider);
    // The dice set only the upper limit: with fewer cards due the session is shorter, and with
    // none the act does nothing.
    const cards = await store.selectDueCards(ownerId, now(), 1 + dice.below(15), { isNew });
    for (const card of cards) await learner.grade([card], dice.pick(ReviewGrade.members) ?? 'good');
  };

const acts = {
  reviews: { weight: 6, do: review(false) },
  newCards: { weight: 5, do: review(true) },
  undoneReview: {
    weight: 3,
    async do({ container }, dice) {
      const { store, ownerId, now } = container.read(reviewLineProvider);
      const isNew = dice.chance(0.7);
      const [card] = await store.selectDueCards(ownerId, now(), 1, { isNew });
      const reviews = container.read(reviewRepositoryProvider);
      const graded = card && (await reviews.recordGrade({ card }, inSession));
      // Nothing is undone where no card was due or no grade was recorded.
      if (graded) await reviews.undoReview(graded);
    },
  },
  lesson: {
    weight: 4,
    async do(learner, dice) {
      const next = await nextHere(learner.container);
      // The path may offer something other than a lesson, or nothing. The act then changes
      // nothing, though the trace still names it.
      if (next?.node.kind !== 'lesson') return;
      const { advance } = await learner.play(next.node.ref);
      await advance(1 + dice.below(6));
    },
  },
  word: {
    weight: 3,
    do: (learner, dice) => learner.collect([dice.pick(wordsOfN4) ?? expect.fail()]),
  },
  writing: { weight: 1, do: (learner) => learner.write() },
} satisfies Record<string, { readonly weight: number; readonly do: Act }>;

interface Told {
  readonly figure: HomeFigure | 'kana';
  readonly value: unknown;
  /** What is done elsewhere adds to each number in it, and takes nothing away. */
  readonly isGrowing?: boolean;
}

/** What home tells, without what it leaves open. */
async function figuresOf(learner: Traveller): Promise<readonly Told[]> {
  await learner.home();
  const { summary, unknown } = learner.container.read(homeControllerProvider);
  const { progress, reviews, learn, stats, kana, wordPractice } = summary ?? expect.fail();
  const { streak, freezes, today, xp } = progress ?? expect.fail();
  const { activeNode, trackProgressPct } = learn?.resume ?? {};
  const { vocabDue, kanaDue, grammarDue, newReady } = reviews ?? expect.fail();
  const all: readonly Told[] = [
    { figure: 'streak', value: [streak, freezes], isGrowing: true },
    { figure: 'words', value: stats?.totalCollected, isGrowing: true },
    { figure: 'words', value: today.wordsCollected },
    { figure: 'levels', value: stats?.levelStats, isGrowing: true },
    { figure: 'kana', value: kana },
    { figure: 'next', value: [activeNode?.ref, activeNode?.title, trackProgressPct] },
    { figure: 'reviews', value: [vocabDue, kanaDue, grammarDue, newReady] },
    { figure: 'drills', value: wordPractice?.weakWords },
    { figure: 'xp', value: xp, isGrowing: true },
  ];
  // An unknown figure becomes null but keeps its place, because playEvening pairs the two lists by
  // position; the name would not do, as words occurs twice.
  return all.map((one) =>
    unknown.some((name) => name === one.figure) ? { ...one, value: null } : one,
  );
}

/**
 * Reads the digits out of the JSON text, so arrays and nested objects work alike: [12,3] gives 12
 * and 3.
 */
const numbersIn = (value: unknown): readonly number[] =>
  (JSON.stringify(value).match(/\d+/g) ?? []).map(Number);

/**
 * Null means home has admitted that it does not know, which cannot be wrong. Any other difference
 * is forgiven only if the other device worked meanwhile, and a growing figure must then not have
 * shrunk: a streak of [4,1] agrees with a later [5,1], but not with [3,1]. Numbers are paired by
 * position, and a missing one counts as 0.
 */
function agrees(here: Told, told: Told | undefined, wasElsewhere: boolean): boolean {
  if (here.value === null || deepEquals(here.value, told?.value)) return true;
  const later = numbersIn(told?.value);
  const isNoMore = () => numbersIn(here.value).every((count, at) => count <= (later[at] ?? 0));
  return wasElsewhere && (!here.isGrowing || isNoMore());
}

/** Some days with a connection, maybe on two devices, and some without. */
async function playEvening(seed: number): Promise<void> {
  const dice = new Dice(seed);
  const trace: string[] = [];
  const email = dice.pick([budi, dewi]);
  const learner = await Traveller.begin(new TestDevice(), email);
  const { server } = learner.device;
  // With one device both names hold the same object, and comparing them is how the rest of the
  // evening tells one device from two.
  const other = dice.chance(0.3) ? await Traveller.begin(new TestDevice(server), email) : learner;
  const study = async (one: Traveller) => {
    const name = dice.weighted(acts);
    trace.push(one === learner ? name : `${name} elsewhere`);
    await one.settle(acts[name].do(one, dice));
  };
  const pass = (...pauses: [number, ...number[]]) => {
    const pause = dice.pick(pauses) + 3 * minute; // no card becomes due at that very moment
    trace.push(`${Math.floor(pause / hour)} hours`);
    learner.pass(pause);
    other.pass(0);
  };

  const studyOnline = async (one: Traveller) => {
    await study(one);
    await one.settle(one.engine?.syncNow().then(() => {}));
  };

  for (let left = dice.below(10); left > 0; left--) {
    await studyOnline(dice.pick([learner, other]));
    pass(hour, 5 * hour, day, day, 2 * day);
  }
  await learner.home();
  // Has to come before the connection goes, since it fetches the cards and the path that the
  // offline part draws on.
  await learner.settle(fetchAhead(learner));
  learner.goTo('none');
  // push returns the new length, so before is the index of the first entry after this one.
  const before = trace.push('flight mode');
  // Runs once even when the dice give 0, so each evening has at least one act in flight mode.
  for (let left = dice.below(6); left >= 0; left--) {
    await study(learner);
    if (other !== learner && dice.chance(0.2)) await studyOnline(other);
    pass(0, hour, 5 * hour, day, 2 * day);
  }
  // Noted before coming back, as the sync that follows may change the figures that were told
  // offline.
  const here = await figuresOf(learner);
  await learner.comeBack();
  await learner.settle(learner.engine?.syncNow().then(() => {}));
  const told = await figuresOf(learner);

  const since = trace.slice(before);
  const wasElsewhere = since.some((name) => name.endsWith('elsewhere'));
  // New cards come from the server, and only it knows all that were begun on two devices.
  const mayHaveOthers =
    other !== learner || since.some((name) => name === 'lesson' || name === 'word');
  for (const [place, one] of here.entries()) {
    if (one.figure === 'reviews' && mayHaveOthers) continue;
    if (agrees(one, told[place], wasElsewhere)) continue;
    const figures = `${one.figure}: ${JSON.stringify([one.value, told[place]?.value])}`;
    expect.fail(`SEED=${seed} npx vitest run evenings plays it again:\n${trace}\n${figures}`);
  }
  // The Set keeps a sole device from being disposed of twice.
  for (const one of new Set([learner, other])) one.container.dispose();
}

/** As each start of the application does. */
async function fetchAhead({ container }: Traveller): Promise<void> {
  await fetchFirstCards(container);
  await fetchPathAhead(container);
}

/** SEED=7 plays that evening again; SOAK=600 plays new ones for ten minutes. Else there are a few seconds. */
const { SEED, SOAK } = process.env;
/**
 * In milliseconds: 4000 by default, 600000 for SOAK=600. With SEED it is 0, and since the loop
 * below looks at the clock only after playing, exactly one evening runs.
 */
const time = SEED ? 0 : Number(SOAK ?? 4) * 1000;

test(
  'after an evening in flight mode the server tells what home has told',
  { timeout: 180_000 + time },
  async () => {
    const end = performance.now() + time;
    // Without SEED or SOAK the seeds begin at 1, so ordinary runs play the same evenings in the
    // same order; how many they reach depends on the speed of the machine.
    const first = Number(SEED ?? (SOAK ? Math.floor(Math.random() * 1e9) : 1));
    let evenings = 0;
    do await playEvening(first + evenings++);
    while (performance.now() < end);
    if (SOAK) console.log(`${evenings} evenings from seed ${first} on`);
  },
);
