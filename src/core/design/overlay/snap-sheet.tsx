/*
 * Draws a panel that rests at one of the given heights and can be dragged, moved by key or sent
 * away. The end of a drag, an arrow key and a dismissal all go through move, which glides the
 * panel or, with reduced motion, sets it at once. The panel's place lives in a ref and is written
 * straight to its style, while the snap is React state and sets the height of the body. Once the
 * panel has gone down, onDismissed tells the owner, who has to stop drawing it.
 */
import {
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
  type PointerEvent,
  type ReactNode,
  type RefObject,
} from 'react';

import { usePageShown } from '../../router/context';
import { useText } from '../../text/language';
import { PartBoundary } from '../components/broken-part';
import { glide, rubberBand } from '../motion/glide';
import { usePrefersReducedMotion } from '../motion/motion';
import { followDrag } from './drag';
import { SheetGrip } from './sheet-grip';
import { chooseSnap, snapFractions, type SheetSnap } from './snap';

import styles from './snap-sheet.module.css';

interface SnapSheetProps {
  readonly label: string;
  /**
   * Read for the first draw; a later change of it moves nothing.
   */
  readonly initialSnap: SheetSnap;
  /** Where it may rest. */
  readonly snaps: readonly SheetSnap[];
  readonly onDismissed: () => void;
  readonly children: ReactNode;
}

/** A sheet over the lower part of a page that stays usable. It rests at fixed heights. */
export function SnapSheet({ label, children, ...rest }: SnapSheetProps) {
  const t = useText();
  const { panel, snap, drag, rest: restAt, dismiss } = useSnapping(rest);
  useFocusWithin(panel);
  return (
    <div className={styles.space}>
      <section ref={panel} tabIndex={-1} aria-label={label} className={styles.panel} data-raised>
        <button
          type="button"
          aria-label={t('Close', 'Tutup')}
          className={styles.handle}
          onPointerDown={drag}
          onKeyDown={({ key }) => {
            // A velocity of 1 is above the 0.8 that counts as a throw, so a key goes to the next
            // height. Down from the lowest gives null, which dismisses the sheet.
            if (key === 'ArrowUp') restAt(chooseSnap(rest.snaps, snapFractions[snap], 1));
            if (key === 'ArrowDown') restAt(chooseSnap(rest.snaps, snapFractions[snap], -1));
          }}
          // A finger on the grip drags; only a key or a screen reader presses it.
          onClick={({ detail }) => detail === 0 && dismiss()}
        >
          <SheetGrip />
        </button>
        <div
          className={styles.body}
          style={{ height: `calc(${snapFractions[snap] * 100}% - 28px)` }}
        >
          <PartBoundary>{children}</PartBoundary>
        </div>
      </section>
    </div>
  );
}

/** The keyboard and a screen reader go on in the sheet, and then where they were before. */
function useFocusWithin(panel: RefObject<HTMLElement | null>): void {
  const isShown = usePageShown();
  useLayoutEffect(() => {
    const sheet = panel.current;
    if (!sheet || !isShown) return undefined;
    const before = document.activeElement;
    sheet.focus({ preventScroll: true });
    return () => {
      // A layout effect is cleaned up before React takes the sheet out of the page, so focus can
      // still be found in it. Focus that has moved elsewhere is left alone.
      if (sheet.contains(document.activeElement) && before instanceof HTMLElement) {
        before.focus({ preventScroll: true });
      }
    };
  }, [panel, isShown]);
}

function useSnapping({
  initialSnap,
  snaps,
  onDismissed,
}: Omit<SnapSheetProps, 'children' | 'label'>) {
  const isReduced = usePrefersReducedMotion();
  const panel = useRef<HTMLElement>(null);
  const position = useRef(0);
  const stop = useRef(() => {});
  const isGone = useRef(false);
  const [snap, setSnap] = useState(initialSnap);

  const draw = (share: number) => {
    position.current = share;
    if (panel.current) panel.current.style.translate = `0 ${(1 - Math.min(1, share)) * 100}%`;
  };
  const move = (to: number, velocity = 0, done = () => {}) => {
    stop.current();
    if (isReduced) {
      draw(to);
      done();
    } else {
      stop.current = glide({ from: position.current, to, velocity, tolerance: 0.001, draw, done });
    }
  };
  const dismiss = (velocity = 0) =>
    move(0, velocity, () => {
      // A second Escape can start another move to 0, so the flag keeps the report to one.
      if (!isGone.current) onDismissed();
      isGone.current = true;
    });
  const rest = (target: SheetSnap | null, velocity = 0) => {
    if (!target) return dismiss(velocity);
    setSnap(target);
    move(snapFractions[target], velocity);
  };
  const drag = (event: PointerEvent<HTMLElement>) => {
    const height = panel.current?.offsetHeight ?? 0;
    if (height <= 0) return;
    // A running glide changes the position, so it has to end before the start is read.
    stop.current();
    const start = position.current;
    followDrag(event, {
      moved: (distance) => draw(withResistance(start - distance / height)),
      released: (velocity) => {
        // From pixels downward to heights upward: 250 a second down on a panel of 500 becomes
        // -0.5, too slow for a throw.
        const upward = -velocity / height;
        rest(chooseSnap(snaps, position.current, upward), upward);
      },
    });
  };
  const appear = useEffectEvent(() => move(snapFractions[snap]));
  const leave = useEffectEvent(() => dismiss());
  useEffect(() => {
    const element = panel.current;
    const escape = ({ key }: KeyboardEvent) => key === 'Escape' && leave();
    appear();
    // Hears keys pressed inside the panel, which is why focus has to go there first.
    element?.addEventListener('keydown', escape);
    return () => {
      stop.current();
      element?.removeEventListener('keydown', escape);
    };
    // Where motion is reduced meanwhile, what is moving ends at once.
  }, [isReduced]);
  return { panel, snap, drag, rest, dismiss };
}

/** Above its highest place the sheet gives less and less. */
function withResistance(share: number): number {
  const top = snapFractions.full;
  // At a share of 1, for example, 0.08 lies above full, and rubberBand gets that along with the
  // 0.08 of room there is.
  return share <= top ? Math.max(0, share) : top + rubberBand(share - top, 1 - top);
}
