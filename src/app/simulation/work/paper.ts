import { subjects } from '../../../../server/course/assessments';
import { Standing } from '../../../../server/course/standing';
import type { Learner } from '../../../../server/shared/world';
import { outboxEntries, type OutboxEntry } from '../../../core/data/tables/schema';
import { assessmentControllerProvider } from '../../../features/assessments/assessment-controller';
import type { Done, SimulatedWorld } from '../simulated-world';
import { forgetOne, letRefusedGo, mayBeLate } from './refused';
import type { Scene, Work } from './work';

const kind = 'assessment.attempt';

/** By the first questions, whose ids are those of one paper. */
const papers = new Map<string, Done>();

/** Open from the start, and without a time limit: all devices have the same until it is handed in. */
const kana = 'exam-kana';

export const paper: Work = {
  weight: 8,
  do: (scene) => handIn(scene, paper, kana),
  found: (world, learner) => attemptsAt(world, learner, kana),
  /** Two devices may have handed in the same one. */
  letGo: (scene) => letRefusedGo(scene, kind, ({ path }) => path.includes(kana)),
};

/** Its time runs, so that each opening has a paper of its own. */
const n5 = 'exam-n5';

export const exam: Work = {
  weight: 6,
  do(scene) {
    const { world, window } = scene;
    const learner = world.learners.find(({ id }) => id === window.learnerId);
    if (learner) openExam(world, learner);
    forgetLate(scene);
    return handIn(scene, exam, n5);
  },
  found: (world, learner) => attemptsAt(world, learner, n5),
  letGo: (scene) =>
    letRefusedGo(scene, kind, (entry) => {
      if (!entry.path.includes(n5) || !mayBeLate(scene, entry)) return false;
      forgetOne(scene, exam);
      return true;
    }),
};

/** Whoever opens the exam again hears there of an attempt that came too late, and it is listed no more. */
function forgetLate(scene: Scene): void {
  const { device, window } = scene;
  const waiting = outboxEntries.select(device.db, { userId: window.learnerId ?? '', kind });
  const isLate = (entry: OutboxEntry) => entry.path.includes(n5) && mayBeLate(scene, entry);
  if (waiting.some(isLate)) forgetOne(scene, exam);
}

async function handIn({ world, device, window }: Scene, work: Work, id: string): Promise<void> {
  if (window.learnerId === null) return;
  const place = assessmentControllerProvider(id);
  const leave = window.open(place);
  const page = window.ref.control(place);
  await page.loadAssessment();
  page.startTimedAttempt();
  const question = page.state.paper?.questions[0]?.id;
  if (question && page.state.phase === 'answering' && window.learnerId !== null) {
    const done = papers.get(question) ?? world.begin(work, window, id);
    papers.set(question, done);
    device.mayEnterTunnel();
    page.setAssessmentAnswer(question, 0);
    await page.finishAssessmentAttempt();
    if (page.state.outcome || page.state.isWaiting) done.is = 'made';
  }
  leave();
}

const standingOf = ({ server, studyOf }: SimulatedWorld, learner: Learner): Standing =>
  new Standing(server, learner, studyOf(learner));

function attemptsAt(world: SimulatedWorld, learner: Learner, id: string): readonly string[] {
  const length = standingOf(world, learner).attemptsAt(id)?.attempts ?? 0;
  return Array.from({ length }, () => id);
}

/** Who has skipped all that comes before it may sit it. */
function openExam(world: SimulatedWorld, learner: Learner): void {
  const standing = standingOf(world, learner);
  for (const { assessment } of subjects) {
    const isMissing = assessment.kind === 'test_out' && !standing.hasPassed(assessment.id);
    if (isMissing) standing.recordAttempt(assessment.id, 100, 0);
  }
}
