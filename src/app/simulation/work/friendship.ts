/*
 * Lets a new stranger ask the learner for friendship directly on the server, then accepts the
 * request through the app. The id of the request becomes both the stranger's display name and the
 * mark of the deed. That way `found` can read the marks from the list of friends, and a refused
 * acceptance leads back to its deed through the id in its path.
 */
import { askFriendship, friendsOf, requestsOf } from '../../../../server/shared/acquaintances';
import { newLearner } from '../../../../server/shared/learners';
import { outboxEntries } from '../../../core/data/tables/schema';
import { acceptFriendRequest } from '../../../features/social/friends/friend-commands';
import { FriendRequest, Person } from '../../../features/social/person';
import { forgetOne, letRefusedGo, mayBeLate } from './refused';
import type { Scene, Work } from './work';

const kind = 'friends';
const domain = '@strangers.test';

/** Strangers ask for it, and learners agree. */
export const friendship: Work = {
  weight: 6,
  async do({ world, device, window }) {
    const { server, learners, trace } = world;
    const learner = learners.find(({ id }) => id === window.learnerId);
    if (!learner) return;
    const stranger = newLearner({ email: `${trace.length}${domain}` });
    server.state.learners.push(stranger);
    askFriendship(server, stranger, learner);
    const { id = 0 } = requestsOf(server, stranger)[0] ?? {};
    const displayName = String(id);
    // The name can be given only now, since the id comes into being when the stranger asks.
    stranger.displayName = displayName;
    const done = world.begin(friendship, window, displayName);
    const person = new Person({ id: stranger.id, displayName });
    const request = new FriendRequest({ id, person, expiresAt: world.time.now });
    await acceptFriendRequest(window.ref, request);
    // An acceptance that still waits in the outbox is as good as one the server knows of, so a
    // device without a connection can make the deed too.
    const isKept = outboxEntries.select(device.db, { kind }).some(({ path }) => idIn(path) === id);
    const isKnown = friendsOf(server, learner).some((friend) => friend.person === stranger);
    if (isKept || isKnown) done.is = 'made';
  },
  found: ({ server }, learner) =>
    friendsOf(server, learner)
      .filter(({ person }) => person.email.endsWith(domain))
      .map(({ person }) => person.displayName),
  letGo: (scene) => letLateGo(scene),
};

/**
 * The id is the last part but one: 'x/42/y' gives 42.
 */
const idIn = (path: string): number => Number(path.split('/').at(-2));

/** Nobody waits for ever for an answer. */
const letLateGo = (scene: Scene): Promise<void> =>
  letRefusedGo(scene, kind, (entry) => {
    // An entry refused although it was in time is not let go, and its deed stays as it was.
    if (!mayBeLate(scene, entry)) return false;
    forgetOne(scene, friendship, String(idIn(entry.path)));
    return true;
  });
