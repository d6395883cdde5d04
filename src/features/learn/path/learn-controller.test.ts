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
  expect(state).toMatchObject({ overview: { path: null }, stale: { is: 'network' } });
  expect(state?.overview?.tracks?.map(({ summary }) => summary.level.code)).toContain('N5');
  choose('N5');
  expect(await learner.path()).toEqual(lessons);
});

test('the path opens where the learner is, without a connection too', async () => {
  const learner = await PathLearner.begin();
  const shown = async () => {
    await learner.open();
    const codes = new Set<string | undefined>();
    const { container } = learner;
    container.listen(learnControllerProvider, (state) =>
      codes.add(state?.overview?.path?.track.level.code),
    );
    await learner.settle();
    return [...codes, container.read(selectedTrackProvider)?.code];
  };
  await learner.signIn('dewi@velunkora.test'); // who is through with the first track
  expect(await shown()).toEqual(['N5-MAIN', 'N5-MAIN']);
  learner.goTo('none');
  expect(await shown()).toEqual(['N5-MAIN', 'N5-MAIN']);
});

test('the path of who has just begun is asked for once, at each start', async () => {
  const learner = await PathLearner.begin();
  await learner.signIn();
  const asked = async () => (await learner.device.received('/api/learn/overview')).length;
  for (const start of [1, 2]) {
    expect(await learner.path()).toContain('five-vowels active');
    expect(await asked()).toBe(start);
    await learner.open();
  }
});

/** The learner has gone on with another track, on another device. */
async function goOnElsewhere(learner: PathLearner): Promise<void> {
  const track = { id: 'main', level: 'N5-MAIN' };
  const data = {
    tracks: [{ id: 'first', level: 'N5' }, track],
    path: { track },
    continue: { level: 'N5-MAIN', track, activeNode: { type: 'lesson', ref: 'there' } },
  };
  await learner.device.tellServer('faults', {
    path: '/api/learn/overview',
    times: 9,
    status: 200,
    body: { ok: true, data },
  });
}

test('where the learner was on another device wins over what this one knows', async () => {
  const learner = await PathLearner.begin();
  await learner.signIn();
  await learner.path();
  await goOnElsewhere(learner);
  await learner.open();
  learner.container.subscribe(learnControllerProvider, () => {});
  await learner.settle();
  expect(learner.container.read(selectedTrackProvider)?.code).toBe('N5-MAIN');
});

test('a track that was chosen in a tunnel stays chosen after it', async () => {
  const learner = await PathLearner.begin();
  await learner.signIn();
  await learner.path();
  await goOnElsewhere(learner);
  learner.goTo('none');
  await learner.open();
  learner.container.subscribe(learnControllerProvider, () => {});
  await learner.settle();
  for (const code of ['N5-MAIN', 'N5']) {
    learner.container.control(selectedTrackProvider).selectTrack(new TrackCode({ code }));
    await learner.settle();
  }
  learner.goTo('wifi');
  await learner.settle();
  expect(learner.container.read(selectedTrackProvider)?.code).toBe('N5');
});

test('the note that the path is old stays while it is read again in vain', async () => {
  const learner = await PathLearner.begin();
  const { container } = learner;
  const notes: boolean[] = [];
  container.listen(learnControllerProvider, (state) => notes.push(!!state?.stale));
  await learner.settle();
  learner.goTo('none');
  const refresh = container.control(learnControllerProvider).refreshLearnOverview;
  for (let times = 0; times < 2; times++) {
    const done = refresh();
    await learner.settle();
    await done;
  }
  expect(notes.slice(notes.indexOf(true))).not.toContain(false);
  expect(container.read(learnControllerProvider)?.stale?.is).toBe('network');
});
