import type { UiLocale } from '../../../src/core/models/account';
import type {
  TranslationCheckResult,
  TranslationPassage,
  TranslationPassageSummary,
  TranslationReveal,
} from '../../../src/features/translate/data/translation';
import type { Level } from '../../content/dictionary';
import { withoutReadings } from '../../content/text-tables';
import { tracks, type Unit } from '../../course/outline';
import { translations, translationsOfN4, type Translation } from '../../course/translations';
import { TextPractice } from '../../practice/text-practice';
import { localeOf, ok, refuse, textOf, type Json, type Told } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import { learnerOf } from '../../shared/tokens';
import { endingOf } from './plain-style';
import { compareTranslation, nearestModels } from './translation-check';

/** What a text is worth that is translated as the reference does it. */
const xpOfTranslation = 20;

/** The sentences that can be said after a unit. */
interface Text {
  readonly id: string;
  readonly level: Level;
  readonly title: Unit['title'];
  readonly sentences: readonly Translation[];
}

const texts: readonly Text[] = [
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

export const translationPractice = new TextPractice('translation', texts, 3);

export function translation(routes: Routes): void {
  translationPractice.serve<TranslationPassageSummary, TranslationPassage, ToldCheck>(
    routes,
    '/api/translate',
    { summary: summaryOf, content: contentOf, verdict: checked },
  );
  routes.post(
    '/api/translate/passages/:id/reveal',
    translationPractice.about((context, text, body) => {
      if (!learnerOf(context)) return refuse(context, 401, 'UNAUTHORIZED');
      const task = taskOf(text, langOf(body.lang));
      if (!translationPractice.bestOf(context, task)) return refuse(context, 409, 'NO_ATTEMPT');
      seenReferences(context)[task] = true;
      const referenceJp = text.sentences.map(({ japanese }) => withoutReadings(japanese));
      return ok<TranslationReveal>(context, { referenceJp, bestXpFrozen: true });
    }),
  );
}

type ToldCheck = Told<TranslationCheckResult, 'scoreBreakdown'>;

const langOf = (value: unknown): UiLocale => (value === 'en' ? 'en' : 'id');
const taskOf = ({ id }: Text, lang: UiLocale): string => `${id}:${lang}`;

function summaryOf(text: Text, context: RouteContext): Told<TranslationPassageSummary> {
  const lang = langOf(context.req.query('lang'));
  return {
    ...headOf(text, context),
    preview: text.sentences.map(({ source }) => source[lang]).join(' '),
    ...translationPractice.bestOf(context, taskOf(text, lang)),
  };
}

function contentOf(text: Text, context: RouteContext): Told<TranslationPassage> {
  const sourceLang = langOf(context.req.query('lang'));
  const sourceParagraphs = text.sentences.map(({ source }) => source[sourceLang]);
  return { ...headOf(text, context), sourceLang, sourceParagraphs };
}

const headOf = ({ id, level, title }: Text, context: RouteContext) => ({
  id,
  level,
  title: title[localeOf(context)],
});

/** The texts whose reference the learner has seen. From then on they bring no XP in that language. */
function seenReferences(context: RouteContext): { [task: string]: boolean } {
  const learner = learnerOf(context);
  return learner ? context.get('world').part(learner, 'seen references', () => ({})) : {};
}

function checked(text: Text, body: Json, context: RouteContext): ToldCheck {
  const written = textOf(body.userInput);
  const models = nearestModels(text.sentences, written);
  const { score, phoneticScore, kanjiCoverage, paragraphs } = compareTranslation(
    models.map(({ said }) => said),
    written,
  );
  const task = taskOf(text, langOf(body.lang));
  const referenceSeen = seenReferences(context)[task] === true;
  const xpOfAll = referenceSeen ? 0 : xpOfTranslation;
  return {
    score,
    scoreBreakdown: { phoneticScore, kanjiCoverage },
    userParagraphs: paragraphs.map((tokens) => ({ tokens })),
    referenceSeen,
    // Beginners learn the polite style first. Later one knows both.
    politeForms: text.level === 'N5' ? models.flatMap(({ polite }) => polite.map(endingOf)) : [],
    ...translationPractice.take(context, body, { task, score, xpOfAll }),
  };
}
