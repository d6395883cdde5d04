import { useEffect, useEffectEvent, useRef, useState, type ReactNode } from 'react';

import { glide, rubberBand } from '../motion/glide';
import { usePrefersReducedMotion } from '../motion/motion';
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
    } finally {
      isBusy.current = false;
      setRefreshing(false);
      settle(hold);
    }
  });
  const pulled = useEffectEvent((now: number) => setDistance(now));

  useEffect(() => {
    const element = box.current;
    if (!element) return;
    const end = followPull(element, {
      canPull: () => {
        if (!isBusy.current) stop.current();
        return !isBusy.current;
      },
      pulled,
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
  readonly pulled: (distance: number) => void;
  readonly released: (distance: number) => void;
}

/** Touches and not pointers: these end as soon as the browser scrolls by itself. */
function followPull(element: HTMLElement, { canPull, pulled, released }: Pull): () => void {
  const end = new AbortController();
  const options = { passive: true, signal: end.signal };
  let [distance, last, isArmed] = [0, 0, false];
  element.addEventListener(
    'touchstart',
    ({ touches }) => {
      isArmed = canPull() && touches.length === 1 && isAtTop(element);
      last = touches[0]?.clientY ?? 0;
      distance = 0;
    },
    options,
  );
  element.addEventListener(
    'touchmove',
    ({ touches }) => {
      const y = touches[0]?.clientY ?? last;
      const step = y - last;
      last = y;
      if (!isArmed || (step < 0 && distance === 0)) return;
      distance = Math.min(most, Math.max(0, distance + rubberBand(step, hold)));
      pulled(distance);
    },
    options,
  );
  for (const event of ['touchend', 'touchcancel'] as const) {
    element.addEventListener(
      event,
      () => {
        if (isArmed && distance > 0) released(distance);
        isArmed = false;
      },
      options,
    );
  }
  return () => end.abort();
}

/** The page itself scrolls, or a list inside of it. */
function isAtTop(element: HTMLElement | null): boolean {
  for (let one = element; one; one = one.parentElement) if (one.scrollTop > 0) return false;
  return true;
}

function PullIndicator({ distance, refreshing }: { distance: number; refreshing: boolean }) {
  if (distance <= 0) return null;
  return (
    <div className={styles.indicator} style={{ translate: `0 ${Math.max(0, distance - 28)}px` }}>
      {refreshing ? <Spinner size={24} /> : <ProgressArc fraction={distance / hold} />}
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
