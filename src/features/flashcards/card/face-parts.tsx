import { memo, type ReactNode } from 'react';

import { LabelChip } from '../../../core/design/components/badges';
import { PlayButton } from '../../../core/design/components/play-button';
import { CardStateBadge } from '../../../core/design/components/study-badges';
import { swapHorizIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import type { JlptLevel } from '../../../core/models/jlpt-level';
import type { FaceProps } from '../kinds/card-look';

import styles from './card-face.module.css';

/** The headword has one place on both sides: what stands above and below it shares the rest. */
export const AroundHeadword = ({
  face: { side, state },
  above,
  headword,
  children,
}: {
  face: FaceProps<unknown>;
  above?: ReactNode;
  headword: ReactNode;
  children?: ReactNode;
}) => (
  <>
    <div className={styles.above}>
      {side === 'back' && <StateBadge state={state} />}
      {above}
    </div>
    {headword}
    <div className={styles.below}>{children}</div>
  </>
);

// Both sides are rendered anew when their card's turn comes or ends, and these never change with that:
// a grade need not wait for them.
const StateBadge = memo(CardStateBadge);

/** In the corner, where it moves nothing. */
export const Voice = memo(({ of }: { of: string }) => (
  <div className={styles.voice}>
    <PlayButton text={of} />
  </div>
));

export const CardFaceFooter = memo(
  ({ level, isReverse }: { level: JlptLevel; isReverse?: boolean }) => (
    <footer className={styles.footer}>
      <LabelChip level={level} />
      {isReverse && <ReverseMark />}
    </footer>
  ),
);

const ReverseMark = (): ReactNode => (
  <span className={styles.reverse}>
    <Icon of={swapHorizIcon} size={13} />
    EN→JP
  </span>
);
