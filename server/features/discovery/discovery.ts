import { intOrNull } from '../../../src/core/records/json/values';
import type { Time } from '../../../src/core/records/time';
import { romajiOf } from '../../../src/core/text/romaji-of';
import { DiscoveryDifficulty } from '../../../src/features/discovery/data/difficulty';
import type {
  DiscoveryBatch,
  DiscoveryChallenge,
  DiscoverySuggestion,
  DiscoveryVerdict,
} from '../../../src/features/discovery/data/discovery-replies';
import { levels, type DictionaryWord, type Level } from '../../content/dictionary';
import { isCrude } from '../../content/jisho';
import { allWords } from '../../content/words';
import { PracticeSessions, refuseExpired } from '../../practice/practice-sessions';
import { searchWords } from '../../search/search';
import { typedSound } from '../../search/typed-sounds';
import { bodyOf, localeOf, ok, refuse, textOf, type Told } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import { learnerOf } from '../../shared/tokens';
import { whenDone } from '../../shared/when-done';
import { isWaiting, keepWord, reviewWord } from '../../study/collect-word';
import { Study } from '../../study/study';
import { meaningQuestions } from './meaning-questions';

const answerChoices = { easy: 4, normal: 6 } as const satisfies Record<DiscoveryDifficulty, number>;

const mostSuggestions = 6;

/** What a learner has looked up, with a question for each of its meanings. */
interface Search {
  readonly wordId: number;
  readonly questions: readonly Question[];
}

interface Question {
  readonly correctSenseId: number;
  /** How many choices there are. */
  readonly choices: number;
  /** What was answered, and the reply: the same answer, sent again, gets the same one. */
  taken: { readonly senseId: number | null; readonly reply: Told<DiscoveryVerdict> } | null;
}

/** Learners look up a word and say what it means. */
export function discovery(routes: Routes): void {
  routes.post('/api/discovery/discover', discover);
  routes.post('/api/discovery/answer', answer);
  routes.get('/api/discovery/suggest', async (context) => {
    const suggestions = (await wordsLike(context.req.query('q') ?? '')).slice(0, mostSuggestions);
    return ok<{ readonly suggestions: readonly DiscoverySuggestion[] }>(context, {
      suggestions: suggestions.map(({ writing, kana, level }): Told<DiscoverySuggestion> => ({
        expression: writing,
        kana: kana === writing ? null : kana,
        jlptLevel: level,
      })),
    });
  });
}

async function discover(context: RouteContext): Promise<Response> {
  const { input, level, difficulty } = await bodyOf(context);
  const wanted = levels.find((one) => one === level);
  const word = await wordFor(textOf(input), wanted);
  if (!word) {
    const isElsewhere = wanted && (await wordFor(textOf(input)));
    return isElsewhere
      ? refuse(context, 422, 'OTHER_LEVEL')
      : ok<DiscoveryBatch>(context, { challenges: [] });
  }
  const count = answerChoices[DiscoveryDifficulty.fromWire(difficulty) ?? 'easy'];
  const questions = await meaningQuestions(word, count, localeOf(context));
  const search: Search = {
    wordId: word.id,
    questions: questions.map(({ correctSenseId, choices }) => {
      return { correctSenseId, choices: choices.length, taken: null };
    }),
  };
  const searchId = sessionsOf(context).open(search, learnerOf(context));
  const challenges = questions.map((question, at): Told<DiscoveryChallenge> => ({
    challengeId: `${searchId}/${at}`,
    wordId: word.id,
    expression: word.writing,
    kana: word.kana,
    romaji: romajiOf(word.kana),
    jlptLevel: word.level,
    choices: question.choices,
  }));
  return ok<DiscoveryBatch>(context, { challenges });
}

async function answer(context: RouteContext): Promise<Response> {
  const body = await bodyOf(context);
  const [searchId, at] = textOf(body.challengeId).split('/');
  const search = sessionsOf(context).find(searchId, learnerOf(context));
  const question = search?.questions[Number(at)];
  if (!question) return refuseExpired(context);
  const senseId = intOrNull(body.senseId);
  if (question.taken && question.taken.senseId !== senseId) {
    return refuse(context, 410, 'ALREADY_ANSWERED');
  }
  question.taken ??= {
    senseId,
    reply: settle(context, search, question, senseId, whenDone(body.occurredAt)),
  };
  return ok<DiscoveryVerdict>(context, question.taken.reply);
}

function settle(
  context: RouteContext,
  { wordId, questions }: Search,
  question: Question,
  senseId: number | null,
  at: Time,
): Told<DiscoveryVerdict> {
  const { choices, correctSenseId } = question;
  const correct = senseId === correctSenseId;
  const learner = learnerOf(context);
  const isLast = questions.every((one) => one === question || one.taken !== null);
  const verdict: Told<DiscoveryVerdict> = {
    correct,
    correctSenseId,
    xpEarned: 0,
    collected: false,
    boosted: false,
  };
  if (!learner) return { ...verdict, persisted: false };
  const study = new Study(context.get('world'), learner);
  const { progress } = study;
  const discoverySessionsCompleted = isLast ? 1 : 0;
  // A point for each choice that there was.
  const drillXp = correct ? choices : 0;
  const xpEarned = progress.report({ drillXp, discoverySessionsCompleted }, at);
  const boosted = correct && isWaiting(study, wordId, at);
  if (boosted) reviewWord(study, wordId, at);
  const collected = correct && keepWord(study, wordId, 'good', at);
  const { current, longest } = progress.streak;
  const streak = { current, longest };
  return { ...verdict, xpEarned, collected, boosted, persisted: true, streak };
}

/** The word that is written or sounds like that. */
async function wordFor(input: string, level?: Level): Promise<DictionaryWord | undefined> {
  const text = input.trim();
  const sound = typedSound(text);
  const found = (await searchWords(text, level)).filter(canAsk);
  return (
    found.find(({ writing }) => writing === text) ??
    found.find(({ readings }) => readings.map(typedSound).includes(sound))
  );
}

const taughtWritings = new Set(allWords.map(({ writing }) => writing));

/** Nothing to blush at, and no rare word that is written like one of ours: 水 is water, not Wednesday. */
const canAsk = ({ taught, entry, writing }: DictionaryWord): boolean =>
  taught !== null || !(isCrude(entry) || taughtWritings.has(writing));

/** Most slips are made towards the end: what comes before them is looked up, if that is the most of it. */
async function wordsLike(text: string): Promise<readonly DictionaryWord[]> {
  const whole = text.trim().slice(0, 20);
  for (let begin = whole; 2 * begin.length > whole.length; begin = begin.slice(0, -1)) {
    const found = (await searchWords(begin)).filter(canAsk);
    if (found.length > 0) return found;
  }
  return [];
}

const sessionsOf = (context: RouteContext) =>
  new PracticeSessions<Search>(context.get('world'), 'discovery');
