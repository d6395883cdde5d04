import { expect, test } from 'vitest';

import { seed } from '../../shared/learners';
import { Study, type TakenReview } from '../../study/study';
import { Worlds } from '../../worlds';
import { masteryOf } from './mastery';

test('looks at each review once, however many cards there are', () => {
  const { world } = new Worlds().named('');
  const learner = world.learnerByEmail(seed.email) ?? expect.fail();
  const study = new Study(world, learner);
  let looks = 0;
  const count = (reviews: TakenReview[], key: string | symbol) => {
    if (/^\d+$/.test(String(key))) looks += 1;
    return Reflect.get(reviews, key) as unknown;
  };
  const kept = learner.parts.study as { reviews: TakenReview[] };
  kept.reviews = new Proxy(kept.reviews, { get: count });
  const { points, summary } = masteryOf(study, 1000, 'en');
  expect(points.reduce((sum, { attempts }) => sum + attempts, 0)).toBeGreaterThan(100);
  expect(summary.total).toBeGreaterThan(50);
  expect(looks).toBe(study.reviews.length);
});
