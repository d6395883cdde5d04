import { places } from '../../../../server/course/outline';
import { lessonStandings } from '../../../features/learn/data/lesson-standing';
import type { Work } from './work';

/** Every event has one of its own. */
const steps = places.flatMap(({ lesson }) => lesson.steps.map((_, step) => ({ lesson, step })));

/** Guests do it too: it goes to whoever signs in next. */
export const lessonStep: Work = {
  weight: 10,
  async do({ world, window }) {
    const { lesson, step } = steps[world.trace.length % steps.length] as (typeof steps)[number];
    const done = world.begin(lessonStep, window, `${lesson.id}/${step}`);
    const isKept = await window.ref.read(lessonStandings).completeStep(lesson, step);
    if (isKept) done.is = 'made';
  },
  found: ({ studyOf }, learner) =>
    studyOf(learner)
      .rowsOf('lessonProgress')
      .flatMap(({ id, data }) => (data.completedSteps as number[]).map((step) => `${id}/${step}`)),
};
