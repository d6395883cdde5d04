import { Container } from '../src/core/state/container';
import { Notifier, controller } from '../src/core/state/notifier';
import { provider } from '../src/core/state/provider';
import type { Bench } from './bench';

type Fields = { readonly [name: string]: number };

const names = Array.from({ length: 100 }, (_, index) => `field${index}`);
const updates = 10_000;

class Sheet extends Notifier<Fields> {
  build(): Fields {
    return Object.fromEntries(names.map((name) => [name, 0]));
  }

  raise(name: string): void {
    this.state = { ...this.state, [name]: (this.state[name] ?? 0) + 1 };
  }
}

/** A record of a hundred fields, as the widest screens have it. */
export const bench: Bench = () => [
  ['updates, a hundred listeners of the whole', perSecond(), 'a second'],
  ['updates, a hundred listeners of one field each', perSecond((name) => name), 'a second'],
];

function perSecond(fieldOf?: (name: string) => string): number {
  const sheet = provider(
    'sheet',
    controller(() => new Sheet()),
  );
  const container = new Container();
  let told = 0;
  for (const name of names) {
    const field = fieldOf?.(name);
    container.listen(
      sheet,
      () => told++,
      (fields) => (field === undefined ? fields : fields[field]),
    );
  }
  const control = container.control(sheet);
  const begin = performance.now();
  for (let update = 0; update < updates; update++) control.raise(names[update % 100] ?? '');
  const seconds = (performance.now() - begin) / 1000;
  const expected = fieldOf ? updates : updates * names.length;
  if (told !== expected) throw new Error(`${told} listeners were told instead of ${expected}.`);
  container.dispose();
  return updates / seconds;
}
