import { sideOf, type Challenge } from '../../../../server/versus/challenges';
import { challengesProvider } from '../../../features/play/data/challenges';
import type { SimulatedWorld } from '../simulated-world';
import { letRefusedGo, mayBeLate } from './refused';
import type { Work } from './work';

/** One of a bot is always open. It is taken up with a line, and answered when there is time. */
export const challenge: Work = {
  weight: 4,
  async do({ world, device, window }) {
    const { learnerId } = window;
    if (learnerId === null) return;
    const leave = window.open(challengesProvider);
    const page = window.ref.control(challengesProvider);
    await page.refresh();
    const isOpen = ({ status, challengee }: { status: string; challengee: unknown }) =>
      status === 'pending' && !challengee;
    const open = page.state.known?.value.find(isOpen);
    const taken = open && (await page.acceptChallenge(open.id));
    // One that was taken up long ago has no questions any more.
    const isToAnswer = taken?.is === 'Ok' && taken.value.questions.length > 0;
    if (isToAnswer && window.learnerId === learnerId) {
      const { id, questions } = taken.value;
      // Another window may have taken it up as well.
      const done = world.done.find(({ mark }) => mark === id) ?? world.begin(challenge, window, id);
      device.mayEnterTunnel();
      const answers = questions.map(() => 0);
      if ((await page.submitChallengeAnswers(id, answers))?.is === 'Ok') done.is = 'made';
    }
    leave();
  },
  found: (world, { id: learnerId }) =>
    keptIn(world).flatMap((one) =>
      (sideOf(one, learnerId)?.score ?? null) === null ? [] : [one.id],
    ),
  /** The server forgets them after a month. */
  letGo(scene) {
    const { world } = scene;
    const kept = new Set(keptIn(world).map(({ id }) => id));
    for (const one of world.done) {
      if (one.work === challenge && !kept.has(one.mark)) one.is = 'unsure';
    }
    return letRefusedGo(scene, 'challenge.answers', (entry) => mayBeLate(scene, entry));
  },
};

const keptIn = ({ server }: SimulatedWorld): readonly Challenge[] =>
  server.shared<{ list: readonly Challenge[] }>('challenges', () => ({ list: [] })).list;
