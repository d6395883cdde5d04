import { to } from '../../src/core/places';
import { hasCome } from '../../src/features/play/versus/call-texts';
import { closePage, inboxOf, notify } from '../shared/notices';
import type { World } from '../shared/world';
import type { RoomCall } from './match';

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
  notify(world, learner, {
    kind: 'matchResult',
    title: hasCome(guest.displayName),
    link,
    about: guest.key,
  });
}
