import {
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
  type ReactNode,
  type RefObject,
} from 'react';

import { classes } from '../design/components/classes';
import { useInSight } from '../design/in-sight';
import { PaintedCanvas } from '../design/painters/canvas';
import { cssColor } from '../design/theme/color';
import { useTheme } from '../design/theme/theme-scope';
import type { ThemeTokens } from '../design/theme/tokens';
import { type MascotCharacter, type MascotState } from '../models/mascot';
import { useWatch } from '../state/react';
import { mascotAnimationBudgetProvider } from './animation-budget';
import { MascotAnimator } from './animator';
import type { FxPalette } from './fx-particles';
import { useMascotManner, useMascotsShown } from './mascot-limits';
import { mascotPainter } from './mascot-painter';
import { stateInfo } from './state-info';

import styles from './mascot-view.module.css';

type MascotSize = 'xs' | 'sm' | 'md' | 'lg';

/** Width and height in pixels. */
const mascotPixels = { xs: 32, sm: 48, md: 80, lg: 120 } as const satisfies Record<
  MascotSize,
  number
>;

/** White and cream, which would get lost on a white card. */
const paleCharacters: ReadonlySet<MascotCharacter> = new Set(['tsuru', 'neko', 'tengu']);

interface Place {
  /** A named size, or the edge in pixels. */
  readonly size?: MascotSize | number;
  /** Read aloud where the expression tells something by itself, such as a warning. */
  readonly semanticLabel?: string;
  /** Stands there for learners who hide their mascots. */
  readonly instead?: ReactNode;
}
interface Living extends Place {
  readonly animator: MascotAnimator;
}
interface Still extends Place {
  readonly character?: MascotCharacter;
  readonly state: MascotState;
}

/**
 * A mascot. With an animator it is alive, and `replayMascotState` makes it react; with a state it is a
 * still picture. Where they are hidden, by the learner or for everybody, there is nothing, and no gap, or
 * what is given `instead`.
 */
export function MascotView({ instead = null, ...props }: Living | Still) {
  if (!useMascotsShown()) return instead;
  if ('animator' in props) return <LivingMascot {...props} />;
  const { character = 'karasu', state, ...place } = props;
  return <StillMascot key={`${character} ${state}`} {...{ character, state, ...place }} />;
}

function LivingMascot({ animator, ...place }: Living) {
  const budget = useWatch(mascotAnimationBudgetProvider);
  const { colors } = useTheme();
  const frame = useRef<HTMLSpanElement>(null);
  const isSeen = useInSight(frame);
  useLayoutEffect(() => animator.paintWith(buildFxPalette(colors)), [animator, colors]);
  useEffect(() => (isSeen ? animator.live(budget) : undefined), [animator, budget, isSeen]);
  return <Mascot animator={animator} frame={frame} {...place} />;
}

const buildFxPalette = ({
  accent,
  spark,
  ok,
  warn,
  danger,
  info,
  infoOnSoft,
  inkMuted,
}: ThemeTokens['colors']): FxPalette => ({
  accent: cssColor(accent),
  companion: cssColor(spark),
  success: cssColor(ok),
  warning: cssColor(warn),
  danger: cssColor(danger),
  info: cssColor(info),
  letter: cssColor(infoOnSoft),
  neutral: cssColor(inkMuted),
});

function StillMascot({
  character,
  state,
  ...place
}: Still & { readonly character: MascotCharacter }) {
  const [animator] = useState(() => new MascotAnimator(character, state));
  return <Mascot animator={animator} {...place} />;
}

function Mascot({
  animator,
  size = 'md',
  semanticLabel,
  frame,
}: Living & { readonly frame?: RefObject<HTMLSpanElement | null> }) {
  const { isReduced, intensity, jokes } = useMascotManner();
  useLayoutEffect(
    () => animator.behave({ isReduced, intensity, jokes }),
    [animator, isReduced, intensity, jokes],
  );
  const isPale = paleCharacters.has(animator.character);
  // The outline of pale characters darkens it.
  const groundShadow = useTheme().mode === 'dark' ? 0 : isPale ? 0.3 : 1;
  const painter = useMemo(
    () => mascotPainter(animator.renderState, groundShadow),
    [animator, groundShadow],
  );
  const edge = typeof size === 'number' ? size : mascotPixels[size];
  const tells = semanticLabel && stateInfo(animator.state).a11y === 'informative';
  return (
    <span
      ref={frame}
      className={classes(styles.mascot, isPale && styles.pale)}
      style={{ width: edge, height: edge }}
      {...(tells ? { role: 'img', 'aria-label': semanticLabel } : { 'aria-hidden': true })}
    >
      <span className={styles.reach}>
        <PaintedCanvas painter={painter} changes={animator.watch} />
      </span>
    </span>
  );
}
