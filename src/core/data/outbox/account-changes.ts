import type { JsonObject } from '../../records/json/values';
import type { Store } from '../database/operations';
import type { Change } from './queued-change';

const settingsKind = 'user.settings';

/** Several at once; what still waits from before goes with them. */
export const settingsChange = (body: JsonObject): Change => ({
  kind: settingsKind,
  method: 'PATCH',
  path: '/api/user/settings',
  body,
  isChoice: true,
});

/** What the account is still to learn of a learner's settings. */
export const waitingSettings = (store: Store, userId: string): Promise<JsonObject> =>
  store.readWaitingChoice(userId, settingsKind);

/** Where a learner begins: asked at the start, and their level again in the settings. */
export const beginningChange = (answers: JsonObject): Change => ({
  kind: 'user.onboarding',
  path: '/api/user/onboarding',
  body: answers,
  isChoice: true,
});

const pathOfTour = (id: string) => `/api/user/tours/${encodeURIComponent(id)}`;

export const tourCompletion = (id: string): Change => ({
  kind: 'user.tour',
  path: `${pathOfTour(id)}/complete`,
});

/** The tour is to be shown again. */
export const tourReset = (id: string): Change => ({
  kind: 'user.tour',
  path: pathOfTour(id),
  method: 'DELETE',
});
