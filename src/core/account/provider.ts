import type { Node } from '../state/node';
import * as device from '../state/provider';
import type { Build } from '../state/provider';
import { accountIdOf } from './account';
import { sessionProvider } from './session';

// As in core/state, for everything that belongs to whoever uses the application. The next learner gets
// a value, and a controller behind it, that know nothing of the last.

export const provider: typeof device.provider = (name, build, options) =>
  device.provider(name, owned(build), options);

export const family: typeof device.family = (name, build, options) =>
  device.family(name, owned(build), options);

const owners = new WeakMap<Node, string | null>();

function owned<Value, K, Control>(build: Build<Value, K, Control>): Build<Value, K, Control> {
  return (ref, key) => {
    const owner = ref.watch(sessionProvider, accountIdOf);
    if (owners.get(ref.node) !== owner) ref.node.forget();
    owners.set(ref.node, owner);
    return build(ref, key);
  };
}
