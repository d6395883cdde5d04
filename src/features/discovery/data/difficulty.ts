import { enumeration } from '../../../core/records/enumeration';
import type { OneOf } from '../../../core/records/kinds';

export const DiscoveryDifficulty = enumeration('DiscoveryDifficulty', ['easy', 'normal']);
export type DiscoveryDifficulty = OneOf<typeof DiscoveryDifficulty>;
