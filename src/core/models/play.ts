import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const Subrank = enumeration('Subrank', [
  'bronze',
  'silver',
  'gold',
  'platinum',
  'diamond',
  'master',
  'apex',
]);
export type Subrank = OneOf<typeof Subrank>;
