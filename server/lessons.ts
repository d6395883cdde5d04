import { signedIn } from './learners';
import { bodyOf, ok, textOf, type Json } from './reply';
import type { RouteContext, Routes } from './routes';
import { Study } from './study';
import type { Learner } from './world';

/** What a learner has done of each lesson. */
export function lessons(routes: Routes): void {
  routes.post(
    '/api/learn/lessons/:id/start',
    signedIn((context, learner) => recordStep(context, learner, null)),
  );
  routes.post(
    '/api/learn/lessons/:id/steps/:step/complete',
    signedIn((context, learner) =>
      recordStep(context, learner, Number(context.req.param('step')) || 0),
    ),
  );
}

async function recordStep(context: RouteContext, learner: Learner, step: number | null) {
  const { clientMutationId, occurredAt } = await bodyOf(context);
  const lessonId = context.req.param('id') ?? '';
  const study = new Study(context.get('world'), learner);
  study.once(textOf(clientMutationId), () => {
    const known = study.find('lessonProgress', lessonId)?.data ?? null;
    const at = textOf(occurredAt) || new Date().toISOString();
    study.put('lessonProgress', lessonId, progressAfter(known ?? begun(lessonId, at), step));
    return null;
  });
  return ok(context, { lessonId });
}

const begun = (lessonId: string, startedAt: string): Json => ({
  lessonId,
  startedAt,
  status: 'in_progress',
  completedSteps: [],
  currentStep: 0,
  masteredViaTestOut: false,
  completedAt: null,
});

function progressAfter(progress: Json, step: number | null): Json {
  if (step === null) return progress;
  const steps = new Set([...(progress.completedSteps as number[]), step]);
  const completedSteps = [...steps].sort((a, b) => a - b);
  return { ...progress, completedSteps, currentStep: Math.max(...completedSteps) + 1 };
}
