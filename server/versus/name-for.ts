import type { UiLocale } from '../../src/core/models/account';
import { mapOrEmpty } from '../../src/core/records/json/values';
import { deletedAccount } from '../../src/core/text/deleted-account';
import { both } from '../../src/core/text/language';
import { isHiddenFrom } from '../shared/acquaintances';
import { textOf, type Json } from '../shared/reply';
import type { Learner, World } from '../shared/world';
import type { Player } from './seat';

/** Says nothing of who has shut out whom. */
export const anotherPlayer = both('Another player', 'Pemain lain');

export interface Named {
  readonly id: string;
  /** Empty once the account is gone. */
  readonly name: string;
}

/** What people have played with others stays theirs, without the names of those whom they must not see. */
export function nameFor(
  world: World,
  reader: Learner | undefined,
  locale: UiLocale,
  { id, name }: Named,
): string {
  if (isHiddenFrom(world, reader, id)) return anotherPlayer[locale];
  return name || deletedAccount[locale];
}

/** Friends of a host who have shut each other out may share the room, where neither reads the other's name. */
export function newsFor(world: World, reader: Player, news: Json): Json {
  const learner = world.learnerById(reader.key);
  const shown = (player: Json): Json =>
    isHiddenFrom(world, learner, textOf(player.userId))
      ? { ...player, displayName: anotherPlayer[reader.locale] }
      : player;
  const { player, players, match } = news;
  return {
    ...news,
    player: player && shown(mapOrEmpty(player)),
    players: Array.isArray(players) ? players.map(shown) : players,
    match: match && newsFor(world, reader, mapOrEmpty(match)),
  };
}
