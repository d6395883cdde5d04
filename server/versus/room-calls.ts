import { to } from '../../src/core/places';
import { both } from '../../src/core/text/language';
import { hasCome } from '../../src/features/play/versus/call-texts';
import { isHiddenFrom } from '../shared/acquaintances';
import { closePage, inboxOf, notify } from '../shared/notices';
import type { World } from '../shared/world';
import type { RoomCall } from './match';
import { anotherPlayer } from './name-for';

/**
 * Tells who is away from a waiting room, also with the application closed, that somebody waits for them
 * there; and no longer once they are back or nobody does.
 */
export function callToRoom(world: World, { matchId, player, guest }: RoomCall): void {
  const learner = world.learnerById(player.key);
  if (!learner) return;
  const link = to('/play/versus/:matchId', { matchId });
  const isCalled = inboxOf(world, learner).some(
    (one) => one.link === link && one.about === guest?.key,
  );
  if (isCalled) return;
  closePage(world, learner, link);
  if (!guest) return;
  // Whoever comes, the room is that of a friend of both.
  const isNameless = isHiddenFrom(world, learner, guest.key);
  notify(world, learner, {
    kind: 'matchResult',
    title: isNameless ? anotherHasCome : hasCome(guest.displayName),
    link,
    about: guest.key,
    evenIfApart: isNameless,
  });
}

const anotherHasCome = both(hasCome(anotherPlayer.en).en, hasCome(anotherPlayer.id).id);

/** Rooms end with the server that has opened them. */
export function endCallsToRooms(world: World): void {
  for (const learner of world.state.learners) closePage(world, learner, `${to('/play/versus')}/`);
}
