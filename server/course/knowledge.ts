import type { Learner, World } from '../shared/world';
import { wordCard } from '../study/card-books/word-cards';
import { supplyKnownCards, takeBackKnownCards, type KnownCard } from '../study/known-cards';
import { firstLevelOf } from '../study/new-card-order';
import { Study } from '../study/study';
import { examOf } from './assessments';
import { tracks, type Track, type Unit } from './outline';
import { Standing } from './standing';
import { cardsOfStep } from './teaching';

interface Settled {
  level: ReturnType<typeof firstLevelOf>;
  tests: readonly string[];
}

/**
 * Keeps a learner's cards in step with what they say that they know, and what tests have shown: nobody
 * learns that again, and who takes it back learns it after all. Tells whether anything was new.
 */
export function settleKnowledge(world: World, learner: Learner): boolean {
  const settled = world.part(learner, 'knowledge', (): Settled => ({ level: 'N5', tests: [] }));
  const study = new Study(world, learner);
  const { passedTests: tests } = new Standing(world, learner, study);
  const fresh = tests.filter((test) => !settled.tests.includes(test));
  if (fresh.some((test) => test === lastExam)) goOn(learner);
  const level = firstLevelOf(learner);
  if (level === settled.level && fresh.length === 0) return false;
  const known = knownCards(new Standing(world, learner, study), study);
  if (level === 'N5' && settled.level !== 'N5') takeBackKnownCards(study, known);
  supplyKnownCards(study, known, Date.now());
  Object.assign(settled, { level, tests });
  return true;
}

const lastExam = tracks.map((track) => examOf(track).id).at(-1);

/** After the last lesson comes the next level. */
function goOn(learner: Learner): void {
  if (firstLevelOf(learner) === 'N5') learner.settings = { ...learner.settings, level: 'N4' };
}

/**
 * The latest first: what was learned long ago is known best. Who reads sentences needs no kana, but for
 * those that wait from a lesson.
 */
function knownCards(standing: Standing, study: Study): readonly KnownCard[] {
  const units = tracks.flatMap((track) =>
    track.units.map((unit) => knownOf(track, unit, standing)),
  );
  const isTaught = (kana: string) => study.find('kanaCards', kana)?.data?.source === 'lesson';
  const isNeeded = ({ kind, id }: KnownCard) =>
    kind !== 'kana' || !standing.isPastLessons || isTaught(id);
  return units.toReversed().flat().filter(isNeeded);
}

function knownOf(track: Track, unit: Unit, standing: Standing): readonly KnownCard[] {
  const isSkipped = standing.isSkipped(track, unit);
  if (!isSkipped && !standing.isPastLessons) return [];
  const lessons = unit.lessons.filter(
    (lesson) => standing.isPastLessons || standing.at(track, lesson)?.masteredViaTestOut,
  );
  const cards = [
    ...lessons.flatMap((lesson) => lesson.steps.flatMap((_, step) => cardsOfStep(lesson, step))),
    ...unit.words.map((word) => wordCard(word)),
  ];
  return cards
    .filter(({ kind }) => kind === 'kana' || knowsWords(track, standing))
    .map((card) => ({ ...card, source: isSkipped ? 'lesson' : 'supply' }));
}

/** Who skips the kana has shown that they can read, until a later exam stands for the words as well. */
const knowsWords = (track: Track, standing: Standing): boolean =>
  track.kind !== 'foundation' ||
  standing.isPastLessons ||
  tracks.some((one) => one.kind !== 'foundation' && standing.hasPassedExam(one));
