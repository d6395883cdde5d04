import { once } from '../../../src/core/text/once';
import { itemsIn, rowsOf } from '../../content/text-tables';

/** Words that go with the same others: devices | 電気, テレビ … */
export const nounGroups = once(
  (): ReadonlyMap<string, readonly string[]> =>
    new Map(
      rowsOf(new URL('noun-groups.txt', import.meta.url)).map(([name = '', nouns]) => [
        name,
        itemsIn(nouns),
      ]),
    ),
);
