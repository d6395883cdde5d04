import { mapOrEmpty } from '../../../src/core/records/json/values';
import { spokenWords, wordContent, type SpokenWord } from '../../content/spoken-words';
import { withoutReadings } from '../../content/text-tables';
import { passages, type Passage } from '../../course/passages';
import { BestScores, takeAttempt } from '../../shared/best-scores';
import { asReadBy } from '../../shared/own-readings';
import { bodyOf, localeOf, ok, refuse, textOf, type Json } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import { learnerOf } from '../../shared/tokens';
import { hearWords } from './reading-check';

/** What a text is worth whose every word is read right, and each right answer about it. */
const xpOfReading = 20;
const xpOfAnswer = 2;

/** Guests see the first ones. */
const guestsCount = 4;

export function reading(routes: Routes): void {
  routes.get('/api/reading/passages', (context) =>
    ok(
      context,
      passagesFor(context)
        .filter(({ level }) => level === context.req.query('level'))
        .map((passage) => summaryOf(passage, context)),
    ),
  );
  routes.get(
    '/api/reading/passages/:id',
    withPassage((context, passage) => ok(context, contentOf(passage, context))),
  );
  routes.get(
    '/api/reading/passages/:id/questions',
    withPassage((context, { questions }) =>
      ok(
        context,
        questions.map(({ question, choices }, index) => ({
          id: idOfQuestion(index),
          type: 'reading_comprehension',
          question,
          choices,
        })),
      ),
    ),
  );
  routes.post(
    '/api/reading/passages/:id/comprehension',
    withPassage(async (context, passage) => {
      return ok(context, comprehensionOf(passage, await bodyOf(context), context));
    }),
  );
  routes.post('/api/reading/check', async (context) => {
    const body = await bodyOf(context);
    const passage = find(context, textOf(body.passageId));
    if (!passage) return refuse(context, 404, 'UNKNOWN_PASSAGE');
    return ok(context, checked(passage, body, context));
  });
}

const withPassage =
  (answer: (context: RouteContext, passage: Passage) => Response | Promise<Response>) =>
  (context: RouteContext) => {
    const passage = find(context, context.req.param('id') ?? '');
    return passage ? answer(context, passage) : refuse(context, 404, 'UNKNOWN_PASSAGE');
  };

export const passagesFor = (context: RouteContext): readonly Passage[] =>
  learnerOf(context) ? passages : passages.slice(0, guestsCount);

const find = (context: RouteContext, wanted: string): Passage | undefined =>
  passagesFor(context).find(({ id }) => String(id) === wanted);

const idOfQuestion = (index: number): string => `q${index + 1}`;

function scoresOf(context: RouteContext): BestScores | null {
  const learner = learnerOf(context);
  return learner ? new BestScores(context.get('world'), learner, 'reading') : null;
}

function summaryOf(passage: Passage, context: RouteContext): Json {
  const { id, level, title, translatedTitle, genre, paragraphs } = passage;
  const text = paragraphs.map(withoutReadings).join('');
  return {
    id: String(id),
    level,
    title: translatedTitle[localeOf(context)],
    titleJa: withoutReadings(title),
    genre,
    charCount: text.length,
    preview: text.slice(0, 60),
    ...scoresOf(context)?.of(String(id)),
  };
}

function contentOf(
  { id, level, title, translatedTitle, genre, paragraphs }: Passage,
  context: RouteContext,
) {
  return {
    id: String(id),
    level,
    title: translatedTitle[localeOf(context)],
    titleJa: withoutReadings(title),
    titleTokens: spokenWords(title).map(wordContent),
    genre,
    paragraphs: paragraphs.map((text) => ({ tokens: spokenWords(text).map(wordContent) })),
  };
}

function checked({ id, paragraphs }: Passage, body: Json, context: RouteContext): Json {
  const typed = textOf(body.userInput);
  const words = paragraphs.map((text) => spokenWords(asReadBy(typed, text)));
  const isSpoken = ({ isPunctuation }: SpokenWord) => !isPunctuation;
  const spoken = words.flat().filter(isSpoken);
  const heard = new Map(hearWords(spoken, typed).map((one, index) => [spoken[index], one]));
  const correctCount = Array.from(heard.values()).filter(({ isRight }) => isRight).length;
  const score = correctCount / spoken.length;
  return {
    score,
    totalTokens: spoken.length,
    correctCount,
    paragraphs: words.map((paragraph) =>
      paragraph.map((word) => ({
        ...wordContent(word),
        userInput: heard.get(word)?.typed ?? null,
        correct: heard.get(word)?.isRight ?? false,
        isPunctuation: word.isPunctuation,
      })),
    ),
    ...recorded(context, body, String(id), score, xpOfReading),
  };
}

function comprehensionOf({ id, questions }: Passage, body: Json, context: RouteContext): Json {
  const answers = mapOrEmpty(body.answers);
  const breakdown = questions.map(({ correctIndex, evidence }, index) => ({
    questionId: idOfQuestion(index),
    correct: answers[idOfQuestion(index)] === correctIndex,
    reveal: { correctIndex, evidenceParagraph: evidence },
  }));
  const correctCount = breakdown.filter(({ correct }) => correct).length;
  const totalCount = questions.length;
  const score = correctCount / totalCount;
  const xpOfAll = xpOfAnswer * totalCount;
  const { xpEarned } = recorded(context, body, `${id} questions`, score, xpOfAll);
  return { score: Math.round(score * 100), correctCount, totalCount, xpEarned, breakdown };
}

function recorded(context: RouteContext, body: Json, task: string, score: number, xpOfAll: number) {
  const learner = learnerOf(context);
  if (!learner) return { xpEarned: 0, persisted: false };
  const clientMutationId = textOf(body.clientMutationId);
  const attempt = { clientMutationId, task, score, xpOfAll };
  return takeAttempt(context.get('world'), learner, 'reading', attempt);
}
