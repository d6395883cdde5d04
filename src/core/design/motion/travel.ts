import { valueOnCurve } from './curves';
import { travelMotion } from './motion';
import { play } from './play';

let stop = () => {};

/** Scrolls a page as far as something on it is away; at once for those who want no motion. */
export function travel(page: Element, distance: () => number): void {
  const { duration, curve } = travelMotion;
  const go = (top: number) => page.scrollBy({ top, behavior: 'instant' });
  stop();
  if (document.documentElement.dataset.motion === 'reduced') return go(distance());
  let walked = 0;
  stop = play({
    duration,
    draw(progress) {
      // What lies between is measured only when it comes near, so the way is measured anew.
      const share = valueOnCurve(curve, progress);
      const left = share >= 1 ? 1 : (share - walked) / (1 - walked);
      walked = share;
      go(distance() * left);
    },
  });
}
