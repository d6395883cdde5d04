import { allWork } from './work/all-work';
import type { Scene } from './work/work';

interface Happening {
  /** How often it happens, beside the others. */
  readonly weight: number;
  readonly do: (scene: Scene) => unknown;
}

const hour = 3_600_000;

/** Nobody waits for what they do: the next thing happens while it is still under way. */
export const happenings = {
  ...allWork,
  leaveWhileWorking: { weight: 8, do: leaveWhileWorking },
  sync: { weight: 6, do: ({ window }) => window.engine?.syncNow() },
  comeBack: { weight: 6, do: ({ window }) => window.session.refreshSession(true) },
  loseOrFindConnection: { weight: 8, do: loseOrFindConnection },
  switchAccount: { weight: 8, do: switchAccount },
  killWindow: { weight: 6, do: ({ device, window }) => device.restart(window) },
  openAllAnew: { weight: 3, do: ({ device }) => device.restart(...device.windows) },
  fillOrClearDisk: { weight: 3, do: fillOrClearDisk },
  endTokens: { weight: 1, do: ({ world }) => world.endTokens(world.dice.pick(world.learners)) },
  deleteCardElsewhere: { weight: 2, do: deleteCardElsewhere },
  beginOrEndMaintenance: { weight: 2, do: beginOrEndMaintenance },
  setClock: {
    weight: 1,
    do: ({ world, device }) => void (device.clock.offset = world.dice.below(4 * hour) - 2 * hour),
  },
} satisfies Record<string, Happening>;

/** Somebody else may take the device before the server has answered. */
function leaveWhileWorking(scene: Scene): Promise<unknown> {
  const { world, device, window } = scene;
  const leave = async () => {
    await world.line.delay();
    await switchAccount({ ...scene, window: world.dice.pick(device.windows) ?? window });
  };
  return Promise.all([allWork[world.dice.weighted(allWork)].do(scene), leave()]);
}

async function switchAccount({ world, window }: Scene): Promise<void> {
  const { dice, learners, tokenOf } = world;
  if (window.learnerId !== null && dice.chance(0.2)) return window.session.signOut();
  // Somebody who has just signed in waits for it, mostly.
  if (window.isResolving && dice.chance(0.9)) return;
  await window.session.acceptSessionToken(tokenOf(dice.pick(learners)));
}

// What is broken stays so for a shorter time than what works.

function loseOrFindConnection({ world, device }: Scene): void {
  device.setOnline(!device.isOnline || world.dice.chance(0.5));
}

function fillOrClearDisk({ world, device }: Scene): void {
  device.isFull = !device.isFull && world.dice.chance(0.5);
}

function beginOrEndMaintenance({ world: { dice, line } }: Scene): void {
  line.isMaintenance = !line.isMaintenance && dice.chance(0.3);
}

function deleteCardElsewhere({ world }: Scene): void {
  const study = world.studyOf(world.dice.pick(world.learners));
  const lessons = study.rowsOf('wordCards').filter(({ data }) => data.source === 'lesson');
  const card = world.dice.pick(lessons);
  if (card) study.put('wordCards', card.id, null);
}
