import { deletedAccount } from '../../../src/core/text/deleted-account';
import { localeOf } from '../../shared/reply';
import type { RouteContext } from '../../shared/routes';

/** What somebody has played with others stays when their account is gone, without the name. */
export const shownName = (context: RouteContext, name: string): string =>
  name || deletedAccount[localeOf(context)];
