import { isoText } from '../../../src/core/records/time';
import { kanaTable } from '../../../src/core/text/kana-table';
import {
  longPause,
  type HomeClassroom,
  type HomeDraw,
  type HomeKana,
  type HomeKanaCount,
  type HomeLearn,
  type HomeNextCard,
  type HomePlay,
  type HomeProgress,
  type HomeReviews,
  type HomeSummary,
} from '../../../src/features/home/data/home-summary';
import type {
  PracticeHub,
  PracticeHubPassages,
  PracticeHubPassageSlot,
  PracticeHubQuizLevel,
} from '../../../src/features/home/practice/practice-hub';
import { dictionary, type Level } from '../../content/dictionary';
import { Overview } from '../../course/overview';
import { Standing } from '../../course/standing';
import { Rides } from '../../practice/conquest-rides';
import { WordAnswers } from '../../practice/weak-words';
import { WritingStanding } from '../../practice/writing-standing';
import { friendsOf } from '../../shared/acquaintances';
import { signedIn, teacher } from '../../shared/learners';
import { localeOf, ok, type Told } from '../../shared/reply';
import type { RouteContext, Routes } from '../../shared/routes';
import { learnerOf } from '../../shared/tokens';
import type { Learner, World } from '../../shared/world';
import { CardDesk } from '../../study/card-desk';
import { cardsOf, isDue, isNew } from '../../study/cards';
import { statsOf } from '../../study/collection-lists';
import { firstLevelOf } from '../../study/new-card-order';
import type { Study } from '../../study/study';
import { careerOf, isPlaced } from '../../versus/career';
import { DailyPacks } from '../daily-claim/daily-packs';
import { countUnread } from '../inbox/inbox';
import { schoolingOf } from '../juku/classroom';
import { beginFirstClass } from '../juku/first-class';
import { countOpen } from '../juku/tasks';
import { guestPools, quizPools } from '../quiz/quiz-pools';
import { readingPractice } from '../reading/reading';
import { translationPractice } from '../translate/translation';

/** Where the features meet: each figure is the one that its own page shows. */
export function home(routes: Routes): void {
  routes.get(
    '/api/user/home',
    signedIn(async (context, learner) =>
      ok<Told<HomeSummary, 'learn'>>(context, await summaryOf(context, learner)),
    ),
  );
  routes.get('/api/practice/hub', (context) => ok<PracticeHub>(context, toolsFor(context)));
}

/** What there is to practise with. */
function toolsFor(context: RouteContext): Told<PracticeHub> {
  const learner = learnerOf(context);
  const quizLevels = Array.from(
    learner ? quizPools : guestPools,
    ([level, pools]): Told<PracticeHubQuizLevel> => ({
      level,
      available: [...pools.values()].flat().length,
    }),
  );
  const firstLevel = learner ? firstLevelOf(learner) : 'N5';
  const slots = (texts: readonly { readonly level: Level }[]): Told<PracticeHubPassages> => ({
    passages: texts.map(({ level }): Told<PracticeHubPassageSlot> => ({ level })),
  });
  return {
    authenticated: learner !== undefined,
    // The page begins with the first of them.
    allowedLevels: [...new Set([firstLevel, ...quizLevels.map(({ level }) => level)])],
    quiz: { levels: quizLevels },
    reading: slots(readingPractice.textsFor(context)),
    translate: slots(translationPractice.textsFor(context)),
    draw: learner && writingOf(context.get('world'), learner),
  };
}

async function summaryOf(
  context: RouteContext,
  learner: Learner,
): Promise<Told<HomeSummary, 'learn'>> {
  const world = context.get('world');
  const desk = new CardDesk(world, learner);
  const { study } = desk;
  const { totals, byLevel } = await statsOf(desk);
  const standing = new Standing(world, learner, study);
  return {
    progress: progressOf(study),
    reviews: { ...reviewsOf(desk), nextCard: await nextCardOf(desk) },
    draw: writingOf(world, learner),
    dailyClaim: { remaining: new DailyPacks(world, learner, study).left },
    learn: {
      continue: new Overview(standing, localeOf(context)).continue,
    } satisfies Told<HomeLearn, 'continue'>,
    stats: { totalCollected: totals.collected, levelStats: byLevel },
    kana: kanaOf(study),
    play: playOf(world, learner),
    classroom: await classroomOf(world, learner),
    wordPractice: {
      weakWords: (await new WordAnswers(world, learner, study).weakWords()).length,
      conquestStars: new Rides(world, learner).stars,
    },
    social: { friendCount: friendsOf(world, learner).length },
    unreadNotifications: countUnread(world, learner),
  };
}

function progressOf({ progress }: Study): Told<HomeProgress> {
  const { xp, streak, lessonStreak, wordGoal, today } = progress;
  return {
    xp,
    streak: { currentStreak: streak.current, longestStreak: streak.longest },
    freezes: streak.freezes,
    lessonStreak,
    dailyGoal: wordGoal,
    today,
  };
}

function reviewsOf(desk: CardDesk): Told<HomeReviews> {
  const { decks, queue } = desk.hub();
  const due = (deck: string) => decks[deck]?.due ?? 0;
  const others = Object.keys(decks).filter((deck) => deck !== 'kana' && deck !== 'grammar');
  return {
    vocabDue: others.reduce((sum, deck) => sum + due(deck), 0),
    kanaDue: due('kana'),
    grammarDue: due('grammar'),
    newReady: queue.newRemainingToday,
    comeFirst: desk.countWaitingSince(Date.now() - longPause.wait) >= longPause.reviews,
  };
}

/** The word that a review would begin with. */
async function nextCardOf(desk: CardDesk): Promise<Told<HomeNextCard> | undefined> {
  const [card] = desk.queue('words');
  if (!card || !isDue(card, isoText(Date.now()))) return undefined;
  const word = (await dictionary()).byId.get(Number(card.data.wordId));
  return word && { wordId: word.id, word: word.writing, reading: word.kana };
}

const writingOf = (world: World, learner: Learner): Told<HomeDraw> => ({
  dueCount: new WritingStanding(world, learner).due.length,
});

/** Nobody has a rank before the first match for it. */
function playOf(world: World, learner: Learner): Told<HomePlay> {
  const career = careerOf(world, learner);
  if (career.rankedPlayed === 0) return {};
  return { mmr: { rating: career.mmr, calibrated: isPlaced(career) } };
}

async function classroomOf(world: World, learner: Learner): Promise<Told<HomeClassroom>> {
  if (learner.email === teacher.email) await beginFirstClass(world);
  const { attended, taught } = schoolingOf(world, learner);
  return {
    teaching: taught.length,
    student:
      attended?.status === 'active'
        ? {
            classId: attended.id,
            className: attended.name,
            pendingAssignments: countOpen(attended, learner),
          }
        : null,
  };
}

/** The basic signs of both scripts. Left out until the learner has met the first one. */
function kanaOf(study: Study): Told<HomeKana> | undefined {
  const cards = cardsOf(study, 'kana');
  if (cards.every(isNew)) return undefined;
  const mastered = new Set(cards.filter(({ data }) => data.masteredAt).map(({ id }) => id));
  const countsOf = (script: string): Told<HomeKanaCount> => {
    const signs = kanaTable().filter((one) => one.script === script && one.category === 'basic');
    return { mastered: signs.filter(({ kana }) => mastered.has(kana)).length, total: signs.length };
  };
  return { hiragana: countsOf('hiragana'), katakana: countsOf('katakana') };
}
