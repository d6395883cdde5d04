import type { Ref } from '../state/ref';
import { accountIdOf } from './account';
import { sessionProvider } from './session';

/** Where the device keeps a preference for this learner alone: the next one does not see it. */
export function ownKey(ref: Ref, key: string): string {
  const learner = ref.watch(sessionProvider, accountIdOf);
  return learner === null ? key : `${key}:${learner}`;
}
