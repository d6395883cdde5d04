import type { LessonDetail, LessonLink } from '../../../src/features/learn/data/lesson-detail';
import type { LearnOverview } from '../../../src/features/learn/path/learn-overview';
import { contentOfLesson } from '../../course/lesson-document';
import { recordStep } from '../../course/lesson-progress';
import { places } from '../../course/outline';
import { Overview } from '../../course/overview';
import { specimenFor, specimenSlug } from '../../course/specimen';
import { Standing } from '../../course/standing';
import { signedIn } from '../../shared/learners';
import { bodyOf, localeOf, ok, refuse, textOf, type Told } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import { learnerOf } from '../../shared/tokens';
import { whenStudied } from '../../shared/when-done';
import type { Learner } from '../../shared/world';
import { Study } from '../../study/study';

/** The course, and what each learner has done of it. Guests may follow it as well. */
export function lessons(routes: Routes): void {
  routes.get('/api/learn/overview', (context) =>
    ok<LearnOverview>(context, overviewFor(context).document(context.req.query('level'))),
  );
  routes.get('/api/learn/lessons/:slug', (context) => {
    const slug = context.req.param('slug');
    if (slug === specimenSlug) return ok<LessonDetail>(context, specimenFor(localeOf(context)));
    const place = places.findIndex(({ lesson }) => lesson.slug === slug);
    const document = lessonDocument(context, place);
    return document ? ok<LessonDetail>(context, document) : refuse(context, 404, 'NOT_FOUND');
  });
  routes.post(
    '/api/learn/lessons/:id/start',
    signedIn((context, learner) => takeStep(context, learner, null)),
  );
  routes.post(
    '/api/learn/lessons/:id/steps/:step/complete',
    signedIn((context, learner) => takeStep(context, learner, Number(context.req.param('step')))),
  );
}

function overviewFor(context: RouteContext): Overview {
  const [world, learner] = [context.get('world'), learnerOf(context)];
  const standing = learner && new Standing(world, learner, new Study(world, learner));
  return new Overview(standing ?? null, localeOf(context));
}

function lessonDocument(context: RouteContext, at: number): Told<LessonDetail, 'content'> | null {
  const place = places[at];
  if (!place) return null;
  const { track, unit, lesson } = place;
  const locale = localeOf(context);
  const linkTo = (other = places[at]): Told<LessonLink> | null =>
    other?.track === track ? { slug: other.lesson.slug, title: other.lesson.title[locale] } : null;
  return {
    ...overviewFor(context).lesson(lesson),
    level: 'N5',
    unitSlug: unit.slug,
    unitTitle: unit.title[locale],
    orderInUnit: unit.lessons.indexOf(lesson) + 1,
    content: contentOfLesson(lesson, locale),
    notes: [],
    prev: at > 0 ? linkTo(places[at - 1]) : null,
    next: at < places.length - 1 ? linkTo(places[at + 1]) : null,
  };
}

async function takeStep(context: RouteContext, learner: Learner, step: number | null) {
  const body = await bodyOf(context);
  const lesson = places.find((place) => place.lesson.id === context.req.param('id'))?.lesson;
  if (!lesson) return refuse(context, 404, 'NOT_FOUND');
  if (step !== null && !lesson.steps[step]) return refuse(context, 400, 'UNKNOWN_STEP');
  const study = new Study(context.get('world'), learner);
  const { answer } = study.once(textOf(body.clientMutationId), () =>
    recordStep(study, lesson, step, whenStudied(body)),
  );
  return ok<unknown>(context, answer);
}
