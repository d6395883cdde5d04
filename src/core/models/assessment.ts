/*
 * Names the places where a guest can try something; so far that is the quiz.
 */
import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

export const GuestTrySurface = enumeration('GuestTrySurface', ['quiz']);
export type GuestTrySurface = OneOf<typeof GuestTrySurface>;
