import { expect, test } from 'vitest';

import { rankTierById } from '../models/rank-ladder';
import { rankTierLabel } from './rank-labels';

test.each([
  [13, { en: 'Platinum I', id: 'Platinum I' }],
  [5, { en: 'Silver II', id: 'Perak II' }],
  [19, { en: 'Apex', id: 'Apex' }],
])('the tier %i is called %j', (id, label) =>
  expect(rankTierLabel(rankTierById(id))).toEqual(label),
);
