import {
  checkIcon,
  trendingDownIcon,
  trendingUpIcon,
  verifiedIcon,
} from '../../../core/design/icons/catalogue';
import type { IconSource } from '../../../core/design/icons/icon';
import { enumeration } from '../../../core/records/enumeration';
import type { OneOf } from '../../../core/records/kinds';
import { both, type Both } from '../../../core/text/language';

export const MasteryBand = enumeration('MasteryBand', [
  'struggling',
  'learning',
  'familiar',
  'mastered',
  'unknown',
]);
export type MasteryBand = OneOf<typeof MasteryBand>;

interface BandLook {
  readonly label: Both;
  readonly icon: IconSource;
  /** Of its piece of the bar. */
  readonly color: string;
  /** Of its icon. */
  readonly inkColor: string;
}

const struggling: BandLook = {
  label: both('Struggling', 'Masih berat'),
  icon: trendingDownIcon,
  color: 'var(--danger)',
  inkColor: 'var(--dangerOnSoft)',
};

/** How each band of mastery looks, wherever it is shown. */
export const bandLooks: Readonly<Record<MasteryBand, BandLook>> = {
  struggling,
  learning: {
    label: both('Learning', 'Sedang belajar'),
    icon: trendingUpIcon,
    color: 'var(--warn)',
    inkColor: 'var(--warnOnSoft)',
  },
  familiar: {
    label: both('Familiar', 'Sudah akrab'),
    icon: checkIcon,
    color: 'var(--info)',
    inkColor: 'var(--infoOnSoft)',
  },
  mastered: {
    label: both('Mastered', 'Dikuasai'),
    icon: verifiedIcon,
    color: 'var(--spark)',
    inkColor: 'var(--spark)',
  },
  unknown: struggling,
};
