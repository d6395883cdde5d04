import { ApiFailure } from '../../network/failure';
import { loadPart } from '../../platform/load-part';
import { SyncPullOutcome, SyncPushOutcome } from './outcomes';

// What talks with the server. It comes when a learner first needs it: a guest never does.

type Push = typeof import('./push').pushPending;
type Pull = typeof import('./pull').pullScopes;

/** Their code did not arrive: the changes wait, as they do without a connection. */
const failure = ApiFailure.network({ kind: 'unreachable' });

export const pushPending: Push = async (line, onSending) => {
  const part = await loadPart(() => import('./push'));
  return part ? part.pushPending(line, onSending) : new SyncPushOutcome({ failure });
};

export const pullScopes: Pull = async (line, scopes) => {
  const part = await loadPart(() => import('./pull'));
  return part ? part.pullScopes(line, scopes) : new SyncPullOutcome({ failure });
};
