import { localeOf } from '../../shared/reply';
import type { RouteContext } from '../../shared/routes';
import { learnerOf } from '../../shared/tokens';
import { nameFor, type Named } from '../../versus/name-for';

/** The name of a player, as who asks may read it. */
export const shownName = (context: RouteContext, player: Named): string =>
  nameFor(context.get('world'), learnerOf(context), localeOf(context), player);
