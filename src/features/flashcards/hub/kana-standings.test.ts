import { expect, test } from 'vitest';

import { dewi } from '../../../core/account/test-device';
import { TestLearner } from '../../../core/account/test-learner';
import { cards } from '../../../core/data/tables/schema';
import { CardLearner } from '../test-learner';
import { kanaStandings } from './kana-standings';

test('what is paused is known, and what lies ready for later days is not there yet', async () => {
  const learner = await CardLearner.begin();
  learner.container.subscribe(kanaStandings, () => {});
  const [due, paused, ahead, unseen] = cards.select(learner.db, { kind: 'kana' });
  const begun = { state: 'review', due: Date.UTC(2026, 0, 1) } as const;
  cards.update(learner.db, { id: due?.id ?? 0 }, begun);
  cards.update(learner.db, { id: paused?.id ?? 0 }, { ...begun, suspendedAt: begun.due });
  cards.update(learner.db, { id: ahead?.id ?? 0 }, { due: Date.UTC(2100, 0, 1) });
  learner.goTo('none');
  await learner.hubs.loadReviewHub();
  await learner.settle();
  const standings = learner.container.read(kanaStandings);
  const of = [due, paused, ahead, unseen].map((card) => standings?.get(card?.kana ?? ''));
  expect(of).toEqual(['due', 'known', undefined, 'new']);
});

test('a device that has just got its cards shows them', async () => {
  const learner = await TestLearner.signedIn(dewi);
  learner.container.subscribe(kanaStandings, () => {});
  await learner.settle();
  const standings = [...(learner.container.read(kanaStandings)?.values() ?? [])];
  expect(standings.filter((one) => one === 'due')).toHaveLength(9);
});
