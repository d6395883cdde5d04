import { places } from '../../../../../server/course/outline';
import { ReviewGrade } from '../../../models/flashcards';
import { ignoreData } from '../../../network/client';
import { kanaTable } from '../../../text/kana-table';
import { studyChange, type Change } from '../../outbox/queued-change';
import { cardIdentityJson } from '../../stores/card-identity';
import { cards } from '../../tables/schema';
import type { SimulatedDevice } from './simulated-device';
import type { SimulatedWindow } from './simulated-window';
import type { SimulatedWorld } from './simulated-world';

interface Happening {
  /** How often it happens, beside the others. */
  readonly weight: number;
  happen(world: SimulatedWorld, device: SimulatedDevice, window: SimulatedWindow): unknown;
}

const [hour, day] = [3_600_000, 86_400_000];

/** Nobody waits for what they do: the next thing happens while it is still under way. */
export const happenings = {
  grade: { weight: 40, happen: grade },
  undo: { weight: 8, happen: undo },
  collectWord: { weight: 8, happen: collectWord },
  writeCharacter: { weight: 8, happen: writeCharacter },
  leaveWhileSending: { weight: 6, happen: leaveWhileSending },
  completeStep: { weight: 8, happen: completeStep },
  sync: { weight: 6, happen: (_, __, { engine }) => engine?.syncNow() },
  comeBack: { weight: 6, happen: (_, __, { session }) => session.refreshSession(true) },
  loseOrFindConnection: { weight: 8, happen: loseOrFindConnection },
  switchAccount: { weight: 6, happen: switchAccount },
  killWindow: { weight: 6, happen: (_, device, window) => device.restart(window) },
  fillOrClearDisk: { weight: 3, happen: fillOrClearDisk },
  endTokens: { weight: 1, happen: (world) => world.endTokens(world.dice.pick(world.learners)) },
  deleteCardElsewhere: { weight: 2, happen: deleteCardElsewhere },
  beginOrEndMaintenance: { weight: 2, happen: beginOrEndMaintenance },
  setClock: {
    weight: 1,
    happen: ({ dice }, { clock }) => void (clock.offset = dice.below(4 * hour) - 2 * hour),
  },
  stayAway: { weight: 0.5, happen: ({ dice, time }) => time.pass(dice.below(40 * day)) },
} satisfies Record<string, Happening>;

async function grade(
  world: SimulatedWorld,
  { db, clock }: SimulatedDevice,
  window: SimulatedWindow,
) {
  const userId = window.learnerId;
  if (userId === null) return signIn(world, window);
  const card = world.dice.pick(cards.select(db, { userId, kind: 'word' }));
  if (!card) return;
  const { kind, entityKey } = card;
  const [given, now] = [world.dice.pick(ReviewGrade.members) ?? 'good', clock.now()];
  const payload = { ...cardIdentityJson(card), grade: given, mode: 'scheduled' };
  const done = world.begin({ learnerId: userId, before: card });
  const { id: clientMutationId } = done;
  const review = { userId, kind, entityKey, clientMutationId, grade: given, occurredAt: now };
  const schedule = { ...card, due: now + day, lastReviewAt: now };
  const change = studyChange(userId, 'review.word', payload, now, clientMutationId);
  await window.store.storeScheduledGrade(review, schedule, change);
  done.is = 'made';
  window.engine?.kickSync();
}

async function undo(world: SimulatedWorld, { clock }: SimulatedDevice, window: SimulatedWindow) {
  const own = [...world.done.values()].filter(({ learnerId }) => learnerId === window.learnerId);
  const last = own.findLast(({ before, is }) => before && is === 'made');
  if (!last?.before) return;
  last.is = 'unsure';
  const found = await window.store.withdrawLocalReview(last.id, last.before, clock.now());
  last.is = found === 'withdrawn' ? 'undone' : 'made';
}

function collectWord(world: SimulatedWorld, _: SimulatedDevice, window: SimulatedWindow) {
  const wordId = 1000 + world.trace.length;
  const change = { kind: 'collection.collect', path: '/api/collection', body: { wordId } };
  return send(world, window, `${wordId}:jp_to_en`, change);
}

/** Each is written once. */
const characters = kanaTable()
  .filter(({ category }) => category !== 'combo')
  .map(({ kana }) => kana);

function writeCharacter(world: SimulatedWorld, _: SimulatedDevice, window: SimulatedWindow) {
  const written = new Set([...world.done.values()].map(({ mark }) => mark));
  const character = characters.find((one) => !written.has(one)) ?? '';
  const body = { character, mistakes: 0 };
  const change = { kind: 'writing.attempt', path: '/api/draw/attempt', body };
  return send(world, window, character, change);
}

/** As a page does that waits for the answer. */
async function send(
  world: SimulatedWorld,
  { learnerId, outbox }: SimulatedWindow,
  mark: string,
  change: Change,
) {
  if (learnerId === null) return;
  const done = world.begin({ learnerId, mark });
  const delivery = await outbox.send({ ...change, clientMutationId: done.id }, ignoreData);
  if (delivery.isKept || (await delivery.answer).is === 'Ok') done.is = 'made';
}

/** Somebody else may take the device before the server has answered. */
async function leaveWhileSending(
  world: SimulatedWorld,
  device: SimulatedDevice,
  window: SimulatedWindow,
) {
  const sending = (world.dice.chance(0.5) ? collectWord : writeCharacter)(world, device, window);
  await world.line.delay();
  await switchAccount(world, device, world.dice.pick(device.windows) ?? window);
  await sending;
}

/** Every event has one of its own. */
const steps = places.flatMap(({ lesson }) =>
  lesson.steps.map((_, step) => ({ lesson: lesson.id, step })),
);

async function completeStep(world: SimulatedWorld, _: SimulatedDevice, window: SimulatedWindow) {
  const { learnerId, outbox } = window;
  if (learnerId === null) return;
  const { lesson, step } = steps[world.trace.length % steps.length] as (typeof steps)[number];
  const done = world.begin({ learnerId, mark: `${lesson}/${step}` });
  const path = `/api/learn/lessons/${lesson}/steps/${step}/complete`;
  await outbox.enqueueMutation(done.id, 'lesson.step', path);
  done.is = 'made';
}

async function switchAccount(world: SimulatedWorld, _: SimulatedDevice, window: SimulatedWindow) {
  await (world.dice.chance(0.3) ? window.session.signOut() : signIn(world, window));
}

/** Somebody who has just done so waits for it, mostly. */
async function signIn({ dice, learners, tokenOf }: SimulatedWorld, window: SimulatedWindow) {
  if (window.isResolving && dice.chance(0.9)) return;
  await window.session.acceptSessionToken(tokenOf(dice.pick(learners)));
}

// What is broken stays so for a shorter time than what works.

function loseOrFindConnection({ dice }: SimulatedWorld, device: SimulatedDevice): void {
  device.setOnline(!device.isOnline || dice.chance(0.5));
}

function fillOrClearDisk({ dice }: SimulatedWorld, device: SimulatedDevice): void {
  device.isFull = !device.isFull && dice.chance(0.5);
}

function beginOrEndMaintenance({ dice, line }: SimulatedWorld): void {
  line.isMaintenance = !line.isMaintenance && dice.chance(0.3);
}

function deleteCardElsewhere(world: SimulatedWorld): void {
  const study = world.studyOf(world.dice.pick(world.learners));
  const lessons = study.rowsOf('wordCards').filter(({ data }) => data.source === 'lesson');
  const card = world.dice.pick(lessons);
  if (card) study.put('wordCards', card.id, null);
}
