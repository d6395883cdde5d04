import { expect, test } from 'vitest';

import { PathLearner } from '../test-learner';
import { learnControllerProvider } from './learn-controller';
import { TrackCode } from './learn-overview';
import { selectedTrackProvider } from './selected-track';

test('who chooses a track in a tunnel that is not on the device finds the way back', async () => {
  const learner = await PathLearner.begin();
  await learner.signIn();
  const lessons = await learner.path();
  learner.goTo('none');
  const choose = (code: string) =>
    learner.container.control(selectedTrackProvider).selectTrack(new TrackCode({ code }));
  const stop = learner.container.subscribe(learnControllerProvider, () => {});
  choose('N5-MAIN');
  await learner.settle();
  stop();
  await learner.open();
  learner.container.subscribe(learnControllerProvider, () => {});
  await learner.settle();
  const state = learner.container.read(learnControllerProvider);
  expect(state).toMatchObject({ overview: { path: null }, stale: true });
  expect(state?.overview?.tracks?.map(({ summary }) => summary.level.code)).toContain('N5');
  choose('N5');
  expect(await learner.path()).toEqual(lessons);
});

test('the note that the path is old stays while it is read again in vain', async () => {
  const learner = await PathLearner.begin();
  const { container } = learner;
  const notes: (boolean | undefined)[] = [];
  container.listen(learnControllerProvider, (state) => notes.push(state?.stale));
  await learner.settle();
  learner.goTo('none');
  const refresh = container.control(learnControllerProvider).refreshLearnOverview;
  for (let times = 0; times < 2; times++) {
    const done = refresh();
    await learner.settle();
    await done;
  }
  expect(notes.slice(notes.indexOf(true))).not.toContain(false);
  expect(container.read(learnControllerProvider)?.stale).toBe(true);
});
