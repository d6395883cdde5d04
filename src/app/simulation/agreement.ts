/*
 * Compares what the simulated learners did with what the server and the devices hold, and returns
 * a sentence for each mismatch; an empty array means that they agree. The world's done list is the
 * measure for the server, its entries saying whether something was surely made or is unsure, and
 * by whom. The devices are measured against the server's cards. Both comparisons reduce their data
 * to strings and hand them to one counting function.
 */
import { cards, localReviews, outboxEntries } from '../../core/data/tables/schema';
import { CardState } from '../../core/models/flashcards';
import { isoText, type Time } from '../../core/records/time';
import type { SimulatedDevice } from './simulated-device';
import type { Done, SimulatedWorld } from './simulated-world';
import { allWork } from './work/all-work';
import type { Work } from './work/work';

/**
 * Gives one line for each row left in the outbox. disagreements does not include these, so a
 * caller has to ask for both.
 */
export const changesStillWaiting = ({ name, db }: SimulatedDevice): readonly string[] =>
  outboxEntries.select(db).map((entry) => `${name} still has ${JSON.stringify(entry)}`);

/** Where a device, the server and what the learners did tell different stories. */
export function disagreements(world: SimulatedWorld): readonly string[] {
  return [
    ...Object.entries<Work>(allWork).flatMap(([name, work]) => onServer(world, name, work)),
    ...world.devices.flatMap((device) => onDevice(world, device)),
  ];
}

function onServer(world: SimulatedWorld, name: string, work: Work): readonly string[] {
  const all = world.done.filter((one) => one.work === work);
  // Without a who it takes the marks of everybody, guests included.
  const marksOf = (is: Done['is'], who: (learnerId: string | null) => boolean = () => true) =>
    all.filter((one) => one.is === is && who(one.learnerId)).map(({ mark }) => mark);
  const found = world.learners.map((learner) => work.found(world, learner));
  const own = world.learners.flatMap(({ id, displayName }, index) => {
    const theirs = marksOf('made', (who) => who === id);
    // What guests did is one of the two's.
    const possible = [
      ...marksOf('unsure', (who) => who === id || who === null),
      ...marksOf('made', (who) => who === null),
    ];
    return differences(`${displayName}, ${name}: the server`, theirs, found[index] ?? [], possible);
  });
  const where = `${name} of all: the server`;
  // The sum over all learners catches what the single checks let pass. A guest's mark is merely
  // possible for each learner, so finding it with both gives 1 of at most 1 each time; here it
  // counts 2 where exactly 1 is expected.
  return [...own, ...differences(where, marksOf('made'), found.flat(), marksOf('unsure'))];
}

function onDevice({ learners, studyOf }: SimulatedWorld, { name, db }: SimulatedDevice) {
  const unconfirmed = localReviews
    .select(db, { acknowledgedAt: null })
    .map(({ clientMutationId }) => `${name} does not know that ${clientMutationId} has arrived`);
  const different = learners.flatMap((learner) => {
    const theirs = studyOf(learner)
      .rowsOf('wordCards')
      .map(({ id, data }) => shapeOf({ ...data, entityKey: id }));
    const own = cards
      .select(db, { userId: learner.id, kind: 'word' })
      .map((card) => shapeOf({ ...card, state: CardState.wire[card.state] }));
    // There is no possible list here, so the cards must match exactly, their number included.
    return differences(name, theirs, own);
  });
  return [...unconfirmed, ...different];
}

/** What makes two cards the same. The device has numbers for times, the server texts. */
function shapeOf(card: { readonly [field: string]: unknown }): string {
  const { entityKey, state, due, reps, intervalDays, lastReviewAt } = card;
  const time = (value: unknown) => (typeof value === 'number' ? isoText(value as Time) : value);
  // The order of the fields is fixed, because the results are compared as strings.
  return JSON.stringify([entityKey, state, time(due), reps, intervalDays, time(lastReviewAt)]);
}

/** Everything expected must be found, what is possible may be, and nothing else: each as often as it was done. */
function differences(
  where: string,
  expected: readonly string[],
  found: readonly string[],
  possible: readonly string[] = [],
): readonly string[] {
  const count = (marks: readonly string[], mark: string) =>
    marks.filter((one) => one === mark).length;
  // A mark done once for sure and once unsure may be found 1 or 2 times; a third is reported.
  // Marks that are only possible and were not found need no look, since 0 is within their range.
  return [...new Set([...expected, ...found])].flatMap((mark) => {
    const [has, least] = [count(found, mark), count(expected, mark)];
    const most = least + count(possible, mark);
    if (has >= least && has <= most) return [];
    return [`${where} has ${has} times what was done ${least} to ${most} times: ${mark}`];
  });
}
