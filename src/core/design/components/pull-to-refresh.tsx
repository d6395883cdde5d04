import { useEffect, useEffectEvent, useRef, useState, type ReactNode } from 'react';

import { glide, rubberBand } from '../motion/glide';
import { usePrefersReducedMotion } from '../motion/motion';
import { refreshed } from '../refreshed';
import { Spinner } from './spinner';

import styles from './pull-to-refresh.module.css';

/** How far a list is pulled to refresh it, and how far it gives at most (px). */
const hold = 80;
const most = 128;

/** Loads anew what it holds when a list at its top is pulled further down. */
export function PullToRefresh({
  onRefresh,
  children,
}: {
  onRefresh: () => Promise<unknown>;
  children: ReactNode;
}) {
  const isReduced = usePrefersReducedMotion();
  const box = useRef<HTMLDivElement>(null);
  const stop = useRef(() => {});
  const [distance, setDistance] = useState(0);
  const [refreshing, setRefreshing] = useState(false);
  const isBusy = useRef(false);

  const settle = (from: number) => {
    if (isReduced) setDistance(0);
    else stop.current = glide({ from, to: 0, tolerance: 0.5, draw: setDistance });
  };
  const released = useEffectEvent(async (pulled: number) => {
    if (pulled < hold) return settle(pulled);
    isBusy.current = true;
    setRefreshing(true);
    setDistance(hold);
    try {
      await onRefresh();
      box.current?.dispatchEvent(new Event(refreshed, { bubbles: true }));
    } finally {
      isBusy.current = false;
      setRefreshing(false);
      settle(hold);
    }
  });
  const pickedUp = useEffectEvent(() => {
    stop.current();
    return Math.max(0, distance);
  });

  useEffect(() => {
    const element = box.current;
    if (!element) return;
    const end = followPull(element, {
      canPull: () => !isBusy.current,
      pickedUp,
      pulled: setDistance,
      released: (now) => void released(now),
    });
    return () => {
      stop.current();
      end();
    };
  }, []);

  return (
    <div ref={box} className={styles.box}>
      <PullIndicator distance={distance} refreshing={refreshing} />
      {children}
    </div>
  );
}

interface Pull {
  readonly canPull: () => boolean;
  /** How far it still hangs down from the last pull. */
  readonly pickedUp: () => number;
  readonly pulled: (distance: number) => void;
  readonly released: (distance: number) => void;
}

/** Touches and not pointers: these end as soon as the browser scrolls by itself. */
function followPull(element: HTMLElement, pull: Pull): () => void {
  const end = new AbortController();
  const options = { passive: true, signal: end.signal };
  let [distance, last, isArmed] = [0, 0, false];
  const letGo = () => {
    if (isArmed && distance > 0) pull.released(distance);
    isArmed = false;
  };
  element.addEventListener(
    'touchstart',
    ({ touches, target }) => {
      letGo(); // a second finger ends the pull of the first
      isArmed = pull.canPull() && touches.length === 1 && isAtTop(target);
      last = touches[0]?.clientY ?? 0;
      distance = 0;
    },
    options,
  );
  element.addEventListener(
    'touchmove',
    ({ touches, target }) => {
      const y = touches[0]?.clientY ?? last;
      const step = y - last;
      last = y;
      if (!isArmed) return;
      if (distance === 0) {
        // The same touch may have scrolled the list down, and be on its way back to the top.
        if (step < 0 || !isAtTop(target)) return;
        distance = pull.pickedUp();
      }
      distance = Math.min(most, Math.max(0, distance + rubberBand(step, hold)));
      pull.pulled(distance);
    },
    options,
  );
  element.addEventListener('touchend', letGo, options);
  element.addEventListener('touchcancel', letGo, options);
  return () => end.abort();
}

/** The page itself scrolls, or a list inside of it. */
function isAtTop(touched: EventTarget | null): boolean {
  let one = touched instanceof Element ? touched : null;
  for (; one; one = one.parentElement) if (one.scrollTop > 0) return false;
  return true;
}

function PullIndicator({ distance, refreshing }: { distance: number; refreshing: boolean }) {
  if (distance <= 0) return null;
  return (
    <div className={styles.indicator} style={{ translate: `0 ${Math.max(0, distance - 28)}px` }}>
      <span className={styles.disc}>
        {refreshing ? <Spinner size={24} /> : <ProgressArc fraction={distance / hold} />}
      </span>
    </div>
  );
}

const ProgressArc = ({ fraction }: { fraction: number }) => (
  <svg className={styles.arc} width="24" height="24" viewBox="0 0 24 24" aria-hidden="true">
    <circle
      cx="12"
      cy="12"
      r="10.5"
      pathLength={1}
      strokeDasharray={`${Math.min(1, fraction)} 2`}
    />
  </svg>
);
