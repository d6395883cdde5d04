import { apiClientProvider } from '../../../core/account/api';
import { ignoreData } from '../../../core/network/client';
import type { Container } from '../../../core/state/container';

export type HelpStatKind = 'view' | 'helpful-yes' | 'helpful-no';

/** Counts how often an article is read and liked. One that does not arrive is not missed. */
export function postHelpStat(scope: Container, articleId: string, kind: HelpStatKind): void {
  void scope.read(apiClientProvider).postJson('/api/help/stat', ignoreData, { articleId, kind });
}
