import { mapOrEmpty } from '../../../src/core/records/json/values';
import type {
  ComprehensionQuestion,
  PassageSummary,
  PassageToken,
  ReadingPassage,
} from '../../../src/features/reading/data/passage';
import type {
  GradedAnswer,
  ComprehensionResult,
  GradedToken,
  ReadingResult,
} from '../../../src/features/reading/data/reading-results';
import { withoutReadings } from '../../content/text-tables';
import { passages, type Passage } from '../../course/passages';
import { isSpoken, spokenWords, wordContent } from '../../japanese/spoken-words';
import { TextPractice } from '../../practice/text-practice';
import { asReadBy } from '../../practice/typed-readings';
import { localeOf, ok, textOf, type Json, type Told } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import { hearWords } from './reading-check';

/** What a text is worth whose every word is read right, and each right answer about it. */
const xpOfReading = 20;
const xpOfAnswer = 2;

export const readingPractice = new TextPractice('reading', passages, 4);

export function reading(routes: Routes): void {
  readingPractice.serve<PassageSummary, ReadingPassage, ReadingResult>(routes, '/api/reading', {
    summary: summaryOf,
    content: contentOf,
    verdict: checked,
  });
  routes.get(
    '/api/reading/passages/:id/questions',
    readingPractice.about((context, { questions }) =>
      ok<readonly ToldQuestion[]>(
        context,
        questions.map(({ question, choices }, index): ToldQuestion => ({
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
    readingPractice.about((context, passage, body) =>
      ok<ToldComprehension>(context, comprehensionOf(passage, body, context)),
    ),
  );
}

type ToldQuestion = Told<ComprehensionQuestion, 'type' | 'question'>;
type ToldComprehension = Told<ComprehensionResult, 'breakdown'>;

/** They have a score of their own. */
const questionsAbout = ({ id }: Passage): string => `${id} questions`;

const idOfQuestion = (index: number): string => `q${index + 1}`;

function summaryOf(passage: Passage, context: RouteContext): Told<PassageSummary> {
  const text = passage.paragraphs.map(withoutReadings).join('');
  return {
    ...headOf(passage, context),
    genre: passage.genre,
    charCount: text.length,
    preview: text.slice(0, 60),
    ...readingPractice.bestOf(context, String(passage.id), questionsAbout(passage)),
  };
}

function contentOf(passage: Passage, context: RouteContext): Told<ReadingPassage> {
  const wordsOf = (text: string): readonly Told<PassageToken>[] =>
    spokenWords(text).map(wordContent);
  return {
    ...headOf(passage, context),
    titleTokens: wordsOf(passage.title),
    paragraphs: passage.paragraphs.map((text) => ({ tokens: wordsOf(text) })),
  };
}

const headOf = ({ id, level, title, translatedTitle }: Passage, context: RouteContext) => ({
  id: String(id),
  level,
  title: translatedTitle[localeOf(context)],
  titleJa: withoutReadings(title),
});

function checked(
  { id, paragraphs }: Passage,
  body: Json,
  context: RouteContext,
): Told<ReadingResult> {
  const typed = textOf(body.userInput);
  const words = asReadBy(typed, paragraphs.join('\n')).split('\n').map(spokenWords);
  const spoken = words.flat().filter(isSpoken);
  const heard = new Map(hearWords(spoken, typed).map((one, index) => [spoken[index], one]));
  const correctCount = Array.from(heard.values()).filter(({ isRight }) => isRight).length;
  const score = correctCount / spoken.length;
  return {
    score,
    totalTokens: spoken.length,
    correctCount,
    paragraphs: words.map((paragraph) =>
      paragraph.map((word): Told<GradedToken> => ({
        ...wordContent(word),
        userInput: heard.get(word)?.typed ?? null,
        correct: heard.get(word)?.isRight ?? false,
        isPunctuation: word.isPunctuation,
      })),
    ),
    ...readingPractice.take(context, body, { task: String(id), score, xpOfAll: xpOfReading }),
  };
}

function comprehensionOf(passage: Passage, body: Json, context: RouteContext): ToldComprehension {
  const { questions } = passage;
  const answers = mapOrEmpty(body.answers);
  const isRight = ({ correctIndex }: Passage['questions'][number], index: number) =>
    answers[idOfQuestion(index)] === correctIndex;
  const breakdown = questions.map((question, index): Told<GradedAnswer> => ({
    questionId: idOfQuestion(index),
    correct: isRight(question, index),
    reveal: { correctIndex: question.correctIndex, evidenceParagraph: question.evidence },
  }));
  const correctCount = questions.filter(isRight).length;
  const totalCount = questions.length;
  const score = correctCount / totalCount;
  const attempt = { task: questionsAbout(passage), score, xpOfAll: xpOfAnswer * totalCount };
  const { xpEarned } = readingPractice.take(context, body, attempt);
  return { score: Math.round(score * 100), correctCount, totalCount, xpEarned, breakdown };
}
