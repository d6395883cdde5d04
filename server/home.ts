import { kanaTable } from '../src/core/text/kana-table';
import { friendsOf } from './acquaintances';
import { cardsOf, isNew } from './cards';
import { statsOf } from './collected-words';
import { Overview } from './course/overview';
import { Standing } from './course/standing';
import { DailyPacks } from './daily-packs';
import { Desk } from './desk';
import { countUnread } from './inbox';
import { signedIn } from './learners';
import { guestPools, quizPools } from './quiz-pools';
import { localeOf, ok, type Json } from './reply';
import type { RouteContext, Routes } from './routes';
import type { Study } from './study';
import { learnerOf } from './tokens';
import type { Learner } from './world';

/** Where the features meet: each figure is the one that its own page shows. */
export function home(routes: Routes): void {
  routes.get(
    '/api/user/home',
    signedIn(async (context, learner) => ok(context, await summaryOf(context, learner))),
  );
  routes.get('/api/practice/hub', (context) => {
    const learner = learnerOf(context);
    const pools = [...(learner ? quizPools : guestPools).values()];
    const available = pools.reduce((sum, { length }) => sum + length, 0);
    return ok(context, {
      authenticated: learner !== undefined,
      allowedLevels: ['N5'],
      quiz: { levels: [{ level: 'N5', available }] },
    });
  });
}

async function summaryOf(context: RouteContext, learner: Learner): Promise<Json> {
  const world = context.get('world');
  const desk = new Desk(world, learner);
  const { study } = desk;
  const { totals, byLevel } = await statsOf(study);
  const standing = new Standing(world, learner, study);
  return {
    progress: progressOf(study),
    reviews: reviewsOf(desk),
    dailyClaim: { remaining: new DailyPacks(world, learner, study).left },
    learn: { continue: new Overview(standing, localeOf(context)).continue },
    stats: { totalCollected: totals.collected, levelStats: byLevel },
    kana: kanaOf(study),
    social: { friendCount: friendsOf(world, learner).length },
    unreadNotifications: countUnread(world, learner),
  };
}

function progressOf({ progress }: Study): Json {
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

function reviewsOf(desk: Desk): Json {
  const { decks, queue } = desk.hub();
  const due = (deck: string) => decks[deck]?.due ?? 0;
  return {
    vocabDue: due('words') + (desk.reverseEnabled ? due('reverse') : 0),
    kanaDue: due('kana'),
    grammarDue: due('grammar'),
    newReady: queue.newRemainingToday,
  };
}

/** The basic signs of both scripts. Left out until the learner has met the first one. */
function kanaOf(study: Study): Json | undefined {
  const cards = cardsOf(study, 'kana');
  if (cards.every(isNew)) return undefined;
  const mastered = new Set(cards.filter(({ data }) => data.masteredAt).map(({ id }) => id));
  const countsOf = (script: string) => {
    const signs = kanaTable().filter((one) => one.script === script && one.category === 'basic');
    return { mastered: signs.filter(({ kana }) => mastered.has(kana)).length, total: signs.length };
  };
  return { hiragana: countsOf('hiragana'), katakana: countsOf('katakana') };
}
