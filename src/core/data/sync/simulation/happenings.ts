import { ReviewGrade } from '../../../models/flashcards';
import { studyChange } from '../../outbox/queued-change';
import { cardIdentityJson } from '../../stores/card-identity';
import { findReview } from '../../stores/card-store';
import { withdrawReview } from '../../stores/outbox-store';
import { storeScheduledGrade } from '../../stores/study-store';
import { cards } from '../../tables/schema';
import type { SimulatedDevice } from './simulated-device';
import type { SimulatedWorld } from './simulated-world';

interface Happening {
  /** How often it happens, beside the others. */
  readonly weight: number;
  happen(world: SimulatedWorld, device: SimulatedDevice): void | Promise<void>;
}

const hour = 3_600_000;

export const happenings = {
  grade: { weight: 40, happen: grade },
  undo: { weight: 4, happen: undo },
  collectWord: { weight: 8, happen: collectWord },
  completeStep: { weight: 8, happen: completeStep },
  sync: { weight: 8, happen: (_, { app }) => void app.engine?.syncNow() },
  loseOrFindConnection: { weight: 8, happen: (_, device) => device.setOnline(!device.isOnline) },
  switchAccount: { weight: 8, happen: switchAccount },
  restart: { weight: 4, happen: (_, device) => device.restart() },
  deleteCardElsewhere: { weight: 2, happen: deleteCardElsewhere },
  beginOrEndMaintenance: {
    weight: 2,
    happen: ({ line }) => void (line.isMaintenance = !line.isMaintenance),
  },
  setClock: {
    weight: 1,
    happen: ({ dice }, { clock }) => void (clock.offset = dice.below(4 * hour) - 2 * hour),
  },
} satisfies Record<string, Happening>;

function grade(world: SimulatedWorld, { db, app, clock, learner }: SimulatedDevice): void {
  const card = learner && world.dice.pick(cards.select(db, { userId: learner.id }));
  if (!card) return;
  const id = newId(world);
  const given = world.dice.pick(ReviewGrade.members) ?? 'good';
  const now = clock.now();
  const { userId, kind, entityKey } = card;
  const review = { userId, kind, entityKey, clientMutationId: id, grade: given, occurredAt: now };
  const payload = { ...cardIdentityJson(card), grade: given, mode: 'scheduled' };
  const change = studyChange(userId, 'reviewWord', payload, now, id);
  const schedule = { ...card, due: now + 24 * hour, lastReviewAt: now };
  db.transaction(() => storeScheduledGrade(db, review, schedule, change));
  world.done.set(id, { learner, mark: id, before: card });
  app.engine?.kickSync();
}

function undo(world: SimulatedWorld, { db, clock, learner }: SimulatedDevice): void {
  const own = [...world.done].filter(([, { before }]) => before && before.userId === learner?.id);
  const [id, last] = own.findLast(([review]) => findReview(db, review)) ?? [];
  if (!id || !last?.before) return;
  if (withdrawReview(db, id, last.before, clock.now()) === 'withdrawn') world.done.delete(id);
}

function collectWord(world: SimulatedWorld, { app, learner }: SimulatedDevice): void {
  if (!learner) return;
  const id = newId(world);
  const wordId = 1000 + world.trace.length;
  world.done.set(id, { learner, mark: `${wordId}:jp_to_en` });
  void app.outbox.enqueueMutation(id, 'collection.collect', '/api/collection', { wordId });
}

function completeStep(world: SimulatedWorld, { app, learner }: SimulatedDevice): void {
  if (!learner) return;
  const id = newId(world);
  const [lesson, step] = [`lesson-${world.dice.below(3)}`, world.trace.length];
  world.done.set(id, { learner, mark: `${lesson}/${step}` });
  const path = `/api/learn/lessons/${lesson}/steps/${step}/complete`;
  void app.outbox.enqueueMutation(id, 'lesson.step', path, {});
}

async function switchAccount(world: SimulatedWorld, device: SimulatedDevice): Promise<void> {
  const next = world.dice.pick([...world.learners, null]) ?? null;
  if (device.isOnline) await device.signIn(next);
}

function deleteCardElsewhere(world: SimulatedWorld): void {
  const study = world.studyOf(world.dice.pick(world.learners));
  const lessons = study.rowsOf('wordCards').filter(({ data }) => data.source === 'lesson');
  const card = world.dice.pick(lessons);
  if (card) study.put('wordCards', card.id, null);
}

/** Every event can make one change. */
const newId = ({ trace }: SimulatedWorld) => `change-${trace.length}`;
