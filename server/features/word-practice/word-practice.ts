import { JlptLevel } from '../../../src/core/models/jlpt-level';
import { shuffled } from '../../../src/core/practice/shuffled';
import { intOrZero, listOrEmpty, mapOrEmpty } from '../../../src/core/records/json/values';
import { WordPracticeMode } from '../../../src/features/word-practice/data/practice-question';
import {
  WordPracticeSource,
  type CollectWordsResult,
  type WordCheckResult,
  type WordPracticeLevelCount,
  type WordPracticeResult,
  type WordPracticeSession,
  type WordPracticeSources,
} from '../../../src/features/word-practice/data/practice-replies';
import { dictionary, levels, type DictionaryWord, type Level } from '../../content/dictionary';
import { Rides, specOf } from '../../practice/conquest-rides';
import { collectedWords, fewestWords, wordsByLevel } from '../../practice/drill-words';
import { countOnce, PracticeSessions, refuseExpired } from '../../practice/practice-sessions';
import { WordAnswers } from '../../practice/weak-words';
import { signedIn } from '../../shared/learners';
import { bodyOf, localeOf, ok, refuse, textOf, type Json, type Told } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import { learnerOf } from '../../shared/tokens';
import { whenDone } from '../../shared/when-done';
import { collectWord } from '../../study/collect-word';
import { Study } from '../../study/study';
import { settleDrill, type Drill } from './word-drills';
import { canAsk, expectedReading, isRightWord, wordQuestion } from './word-questions';

const guestMaxQuestions = 5;
const maxQuestions = 50;

export function wordPractice(routes: Routes): void {
  routes.get('/api/word-practice/sources', async (context) => {
    const learner = learnerOf(context);
    const byLevel = await wordsByLevel();
    const offered = learner ? levels : levels.slice(0, 1);
    const counts = offered.map((level): Told<WordPracticeLevelCount> => ({
      level,
      wordCount: byLevel.get(level)?.length ?? 0,
    }));
    if (!learner)
      return ok<WordPracticeSources>(context, { levels: counts, guest: true, guestMaxQuestions });
    const [collection, weak] = await Promise.all([
      wordsFrom(context, 'collection', {}),
      wordsFrom(context, 'weak', {}),
    ]);
    return ok<Told<WordPracticeSources, 'collection' | 'weak'>>(context, {
      levels: counts,
      guest: false,
      guestMaxQuestions,
      collection: { total: collection.length },
      weak: { count: weak.length },
    });
  });

  routes.post('/api/word-practice/session', start);

  routes.post('/api/word-practice/check', async (context) => {
    const { sessionId, questionId, answer } = await bodyOf(context);
    const drill = sessionsOf(context).find(sessionId, learnerOf(context));
    const question = drill?.questions.find(({ qid }) => qid === questionId);
    const word = question && (await dictionary()).byId.get(question.wordId);
    if (!word) return refuseExpired(context);
    return ok<Told<WordCheckResult, 'expected'>>(context, {
      correct: isRightWord(question, answer),
      expected: question.mode === 'reading' ? expectedReading(word) : null,
    });
  });

  routes.post('/api/word-practice/submit', async (context) => {
    const { byId } = await dictionary();
    return countOnce<WordPracticeResult, Drill>(context, sessionsOf(context), (finished, learner) =>
      settleDrill(finished, byId, context.get('world'), localeOf(context), learner),
    );
  });

  routes.post(
    '/api/word-practice/collect',
    signedIn(async (context, learner) => {
      const { wordIds, clientMutationId, occurredAt } = await bodyOf(context);
      const wanted = listOrEmpty(wordIds).map(Number).filter(Number.isInteger);
      const study = new Study(context.get('world'), learner);
      const { answer } = study.once(textOf(clientMutationId), (): Told<CollectWordsResult> => {
        const at = whenDone(occurredAt);
        const added = wanted.filter((wordId) => !collectWord(study, wordId, at).alreadyCollected);
        return { collected: added.length, requested: wanted.length };
      });
      return ok<CollectWordsResult>(context, answer);
    }),
  );
}

async function start(context: RouteContext): Promise<Response> {
  const body = await bodyOf(context);
  const learner = learnerOf(context);
  const source = WordPracticeSource.fromWire(body.source) ?? 'level';
  const mode = WordPracticeMode.fromWire(body.mode) ?? 'meaning';
  const words = (await wordsFrom(context, source, body)).filter((word) => canAsk(mode, word));
  if (words.length < fewestWords) return refuse(context, 422, 'POOL_TOO_SMALL');
  const most = learner ? maxQuestions : guestMaxQuestions;
  const count = Math.min(Math.max(intOrZero(body.count), 1), most);
  // Of the weak words the newest are asked, in any order.
  const chosen = source === 'weak' ? shuffled(words.slice(0, count)) : shuffled(words);
  const questions = await Promise.all(
    chosen.slice(0, count).map((word) => wordQuestion(word, mode, localeOf(context))),
  );
  const ride = source === 'conquest' ? rideOf(body) : null;
  return ok<Told<WordPracticeSession, 'levels' | 'conquest'>>(context, {
    sessionId: sessionsOf(context).open(
      { questions: questions.map(({ asked }) => asked), ride },
      learner,
    ),
    mode,
    source,
    levels: Array.isArray(body.levels) ? body.levels : [],
    degraded: false,
    guest: !learner,
    conquest: ride ?? undefined,
    questions: questions.map(({ shown }) => shown),
  });
}

async function wordsFrom(
  context: RouteContext,
  source: WordPracticeSource,
  body: Json,
): Promise<readonly DictionaryWord[]> {
  const [world, learner] = [context.get('world'), learnerOf(context)];
  const byLevel = await wordsByLevel();
  if (source === 'level') {
    const wanted = Array.isArray(body.levels) && learner ? body.levels : ['N5'];
    return levels
      .filter((level) => wanted.includes(level))
      .flatMap((one) => byLevel.get(one) ?? []);
  }
  if (source === 'conquest') {
    const { level, stationId } = rideOf(body);
    const spec = specOf(level);
    const stations = spec ? await new Rides(world, learner).stationsOf(level, spec) : [];
    const station = stations.find(({ id }) => id === stationId);
    return station && ['available', 'cleared'].includes(station.status) ? station.words : [];
  }
  if (!learner) return [];
  const study = new Study(world, learner);
  if (source === 'collection') return collectedWords(study);
  return new WordAnswers(world, learner, study).weakWords();
}

function rideOf({ conquest }: Json): { readonly level: Level; readonly stationId: string } {
  const { level, stationId } = mapOrEmpty(conquest);
  const known = JlptLevel.wire[JlptLevel.fromWire(level) ?? 'n5'];
  return { level: known as Level, stationId: textOf(stationId) };
}

const sessionsOf = (context: RouteContext) =>
  new PracticeSessions<Drill>(context.get('world'), 'wordPractice');
