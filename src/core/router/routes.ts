import type { ComponentType } from 'react';

import type { Pattern } from '../places';
import type { At } from './places';

/** The screens of some places, each built from what its location says. */
export type Routes<P extends Pattern> = {
  readonly [Place in P]: ComponentType<At<Place>>;
};
