import { provider } from '../../../core/account/provider';
import { reading } from '../../../core/data/reading';
import { fieldsReader, or } from '../../../core/records/json/readers';
import {
  isTrue,
  mapOrEmpty,
  readJsonInt,
  readJsonIntOrZero,
} from '../../../core/records/json/values';

/** How far the learner is with the matches that give them their first tier. */
export interface CalibrationStatus {
  readonly completed: boolean;
  readonly matchesPlayed: number;
  readonly required: number;
  readonly revealedTierId: number | null;
  readonly notStarted: boolean;
}

const statusFields = fieldsReader<CalibrationStatus>({
  completed: isTrue,
  matchesPlayed: readJsonIntOrZero,
  required: or(readJsonInt, 7),
  revealedTierId: (_, _key, { completed, revealedTier }) =>
    isTrue(completed) ? readJsonInt(mapOrEmpty(revealedTier).id) : null,
  notStarted: isTrue,
});

export const calibrationProvider = provider(
  'calibrationProvider',
  reading(() => ({
    path: '/api/versus/calibration/status',
    read: (data) => statusFields(mapOrEmpty(data)),
    isFresh: true,
  })),
  { auto: true },
);
