import { once } from '../../src/core/text/once';
import { listed, rowsOf } from './text-tables';

/** Words that go with the same others: devices | 電気, テレビ … */
export const nounGroups = once(
  (): ReadonlyMap<string, readonly string[]> =>
    new Map(rowsOf('noun-groups.txt').map(([name = '', nouns]) => [name, listed(nouns)])),
);
