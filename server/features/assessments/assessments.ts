import { mapOrEmpty } from '../../../src/core/records/json/values';
import type { AssessmentOutcome } from '../../../src/features/assessments/data/assessment-outcome';
import type { AssessmentPaper } from '../../../src/features/assessments/data/assessment-paper';
import { subjects, type Assessment } from '../../course/assessments';
import { sectionsOf } from '../../course/papers';
import { Sitting } from '../../course/sitting';
import { signedIn } from '../../shared/learners';
import { bodyOf, localeOf, ok, refuse, textOf } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import { whenDone } from '../../shared/when-done';
import { Study } from '../../study/study';

/** The checkpoints, test-outs and exams of the course. */
export function assessments(routes: Routes): void {
  routes.get(
    '/api/learn/assessments/:id',
    about((context, { id, kind, title, ...assessment }, sitting) => {
      if (!sitting.isOpen) return refuse(context, 403, 'LOCKED');
      const locale = localeOf(context);
      const { questions, draft: draftAnswers } = sitting.open(locale);
      return ok<AssessmentPaper>(context, {
        ...assessment,
        id,
        kind: wireKinds[kind],
        title: title[locale],
        questions: questions.map(({ shown }) => shown),
        sections: sectionsOf(questions, locale),
        draftAnswers,
      });
    }),
  );
  routes.put(
    '/api/learn/assessments/:id/draft',
    about(async (context, { perQuestionSeconds }, sitting) => {
      if (perQuestionSeconds !== null) return refuse(context, 400, 'timed_assessment');
      sitting.keepDraft(mapOrEmpty((await bodyOf(context)).answers));
      return ok(context);
    }),
  );
  routes.post('/api/learn/assessments/:id/attempt', about(takeAttempt));
}

const wireKinds = {
  checkpoint: 'unit_checkpoint',
  test_out: 'unit_test_out',
  exam: 'milestone_exam',
};

type Answer = Response | Promise<Response>;

const about = (
  answer: (context: RouteContext, assessment: Assessment, sitting: Sitting, study: Study) => Answer,
) =>
  signedIn((context, learner) => {
    const subject = subjects.find(({ assessment }) => assessment.id === context.req.param('id'));
    if (!subject) return refuse(context, 404, 'NOT_FOUND');
    const world = context.get('world');
    const study = new Study(world, learner);
    const sitting = new Sitting(world, learner, study, subject);
    return answer(context, subject.assessment, sitting, study);
  });

/** A repeated attempt gets the same result, and counts once. */
async function takeAttempt(
  context: RouteContext,
  _: Assessment,
  sitting: Sitting,
  study: Study,
): Promise<Response> {
  const { answers, selfGrades, timings, clientMutationId, occurredAt } = await bodyOf(context);
  const attempt = {
    answers: mapOrEmpty(answers),
    selfGrades: mapOrEmpty(selfGrades),
    timings: mapOrEmpty(timings),
    handedInAt: whenDone(occurredAt),
  };
  const take = () => sitting.take(attempt, localeOf(context));
  const { answer } = study.once(textOf(clientMutationId), take);
  if (answer === 'time_expired') return refuse(context, 409, 'time_expired');
  if (answer === null) return refuse(context, 404, 'NOT_FOUND');
  return ok<AssessmentOutcome>(context, answer);
}
