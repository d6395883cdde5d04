import type { Learner } from '../../../../../server/shared/world';
import { CardState } from '../../../models/flashcards';
import { isoText, type Time } from '../../../records/time';
import { cards, localReviews, outboxEntries } from '../../tables/schema';
import type { SimulatedDevice } from './simulated-device';
import type { Done, SimulatedWorld } from './simulated-world';

export const changesStillWaiting = ({ name, db }: SimulatedDevice): readonly string[] =>
  outboxEntries.select(db).map((entry) => `${name} still has ${JSON.stringify(entry)}`);

/** Where a device, the server and what the learners did tell different stories. */
export function disagreements(world: SimulatedWorld): readonly string[] {
  return [
    ...world.learners.flatMap((learner) => onServer(world, learner)),
    ...world.devices.flatMap((device) => onDevice(world, device)),
  ];
}

function onServer({ done, studyOf, writingOf }: SimulatedWorld, learner: Learner) {
  const [study, writing] = [studyOf(learner), writingOf(learner)];
  const own = [...done.values()].filter(({ learnerId }) => learnerId === learner.id);
  const expected = own.filter(({ is }) => is === 'made');
  const possible = own.filter(({ is }) => is === 'unsure');
  const collected = study.rowsOf('wordCards').filter(({ data }) => data.source === 'collection');
  const steps = study
    .rowsOf('lessonProgress')
    .flatMap(({ id, data }) => (data.completedSteps as number[]).map((step) => `${id}/${step}`));
  const passes = writing.written.flatMap((character) =>
    Array.from({ length: writing.of(character).passCount }, () => character),
  );
  const found = [
    ...study.reviews.map(({ clientMutationId }) => clientMutationId),
    ...collected.map(({ id }) => id),
    ...steps,
    ...passes,
  ];
  return differences('server', marksOf(expected), found, marksOf(possible));
}

const marksOf = (changes: readonly Done[]) => new Set(changes.map(({ mark }) => mark));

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
    return differences(name, new Set(theirs), own);
  });
  return [...unconfirmed, ...different];
}

/** What makes two cards the same. The device has numbers for times, the server texts. */
function shapeOf(card: { readonly [field: string]: unknown }): string {
  const { entityKey, state, due, reps, intervalDays, lastReviewAt } = card;
  const time = (value: unknown) => (typeof value === 'number' ? isoText(value as Time) : value);
  return JSON.stringify([entityKey, state, time(due), reps, intervalDays, time(lastReviewAt)]);
}

/** Everything expected must be found once, what is possible at most once, and nothing else. */
function differences(
  where: string,
  expected: ReadonlySet<string>,
  found: readonly string[],
  possible: ReadonlySet<string> = new Set(),
): readonly string[] {
  const seen = new Set<string>();
  const faults = found.flatMap((one) => {
    if (!expected.has(one) && !possible.has(one)) return [`${where} should not have ${one}`];
    if (seen.has(one)) return [`${where} has twice: ${one}`];
    seen.add(one);
    return [];
  });
  const missing = [...expected].filter((one) => !seen.has(one));
  return [...faults, ...missing.map((one) => `${where} lacks ${one}`)];
}
