import { jsonOrNull } from '../../records/json/parse';
import { mapOrEmpty, type JsonObject } from '../../records/json/values';
import type { Store } from '../database/operations';
import type { Change } from './queued-change';

const kind = 'user.settings';

/** Several at once; what still waits from before goes with them. */
export const settingsChange = (body: JsonObject): Change => ({
  kind,
  method: 'PATCH',
  path: '/api/user/settings',
  body,
  isChoice: true,
});

/** What the account is still to learn of a learner's settings. */
export async function waitingSettings(store: Store, userId: string): Promise<JsonObject> {
  const rows = await store.listOutboxOf(userId, kind);
  const waiting = rows.filter(({ status }) => status !== 'rejected');
  const said = waiting.map(({ payload }) => mapOrEmpty(jsonOrNull(payload)));
  const { clientMutationId: _, ...settings } = Object.assign({}, ...said) as JsonObject;
  return settings;
}
