import type { UiLocale } from '../../../src/core/models/account';
import type { Level } from '../../content/dictionary';
import { withoutReadings } from '../../content/text-tables';
import { tracks, type Unit } from '../../course/outline';
import { translations, translationsOfN4, type Translation } from '../../course/translations';
import { BestScores, takeAttempt } from '../../shared/best-scores';
import { bodyOf, localeOf, ok, refuse, textOf, type Json } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import { learnerOf } from '../../shared/tokens';
import type { Learner } from '../../shared/world';
import { compareTranslation, nearestReference } from './translation-check';

/** What a text is worth that is translated as the reference does it. */
const xpOfTranslation = 20;

/** Guests see the first ones. */
const guestsCount = 3;

/** The sentences that can be said after a unit. */
interface Text {
  readonly id: string;
  readonly level: Level;
  readonly title: Unit['title'];
  readonly sentences: readonly Translation[];
}

export const texts: readonly Text[] = [
  ...tracks
    .flatMap(({ units }) => units)
    .map(({ code, slug, title }) => ({
      id: slug,
      level: 'N5' as const,
      title,
      sentences: translations.filter(({ unit }) => unit === code),
    })),
  ...translationsOfN4.map(({ slug, ...text }) => ({ id: slug, level: 'N4' as const, ...text })),
].filter(({ sentences }) => sentences.length > 0);

export function translation(routes: Routes): void {
  routes.get('/api/translate/passages', (context) =>
    ok(
      context,
      textsFor(context)
        .filter(({ level }) => level === context.req.query('level'))
        .map((text) => summaryOf(text, context)),
    ),
  );
  routes.get('/api/translate/passages/:id', (context) => {
    const text = find(context, context.req.param('id'));
    if (!text) return refuse(context, 404, 'UNKNOWN_TEXT');
    const lang = langOf(context.req.query('lang'));
    const sourceParagraphs = text.sentences.map(({ source }) => source[lang]);
    const title = text.title[localeOf(context)];
    const { id, level } = text;
    return ok(context, { id, level, title, sourceLang: lang, sourceParagraphs });
  });
  routes.post('/api/translate/check', async (context) => {
    const body = await bodyOf(context);
    const text = find(context, textOf(body.passageId));
    if (!text) return refuse(context, 404, 'UNKNOWN_TEXT');
    return ok(context, checked(text, body, context));
  });
  routes.post('/api/translate/passages/:id/reveal', async (context) => {
    const text = find(context, context.req.param('id'));
    const learner = learnerOf(context);
    if (!text) return refuse(context, 404, 'UNKNOWN_TEXT');
    if (!learner) return refuse(context, 401, 'UNAUTHORIZED');
    const task = taskOf(text, langOf((await bodyOf(context)).lang));
    if (!scoresOf(context, learner).of(task)) return refuse(context, 409, 'NO_ATTEMPT');
    seenBy(context, learner)[task] = true;
    const referenceJp = text.sentences.map(({ japanese }) => withoutReadings(japanese));
    return ok(context, { referenceJp, bestXpFrozen: true });
  });
}

const langOf = (value: unknown): UiLocale => (value === 'en' ? 'en' : 'id');
const taskOf = ({ id }: Text, lang: UiLocale): string => `${id}:${lang}`;

export const textsFor = (context: RouteContext): readonly Text[] =>
  learnerOf(context) ? texts : texts.slice(0, guestsCount);

const find = (context: RouteContext, id: string): Text | undefined =>
  textsFor(context).find((text) => text.id === id);

const scoresOf = (context: RouteContext, learner: Learner): BestScores =>
  new BestScores(context.get('world'), learner, 'translation');

/** Whose reference the learner has seen. From then on a text brings no XP in that language. */
const seenBy = (context: RouteContext, learner: Learner) =>
  context.get('world').part<{ [task: string]: boolean }>(learner, 'seen references', () => ({}));

function summaryOf(text: Text, context: RouteContext): Json {
  const lang = langOf(context.req.query('lang'));
  const learner = learnerOf(context);
  return {
    id: text.id,
    level: text.level,
    title: text.title[localeOf(context)],
    preview: text.sentences.map(({ source }) => source[lang]).join(' '),
    ...(learner && scoresOf(context, learner).of(taskOf(text, lang))),
  };
}

function checked(text: Text, body: Json, context: RouteContext): Json {
  const written = textOf(body.userInput);
  const { score, phoneticScore, kanjiCoverage, paragraphs } = compareTranslation(
    nearestReference(text.sentences, written),
    written,
  );
  const comparison = {
    score,
    scoreBreakdown: { phoneticScore, kanjiCoverage },
    userParagraphs: paragraphs.map((tokens) => ({ tokens })),
  };
  const learner = learnerOf(context);
  if (!learner) return { ...comparison, xpEarned: 0, persisted: false, referenceSeen: false };
  const task = taskOf(text, langOf(body.lang));
  const referenceSeen = seenBy(context, learner)[task] === true;
  const attempt = takeAttempt(context.get('world'), learner, 'translation', {
    clientMutationId: textOf(body.clientMutationId),
    task,
    score,
    xpOfAll: referenceSeen ? 0 : xpOfTranslation,
  });
  return { ...comparison, ...attempt, referenceSeen };
}
