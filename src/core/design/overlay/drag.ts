import type { PointerEvent as ReactPointerEvent } from 'react';

interface Drag {
  /** Pixels downward since the press. */
  readonly moved: (distance: number) => void;
  /** Pixels a second downward as the finger leaves; 0 when the system took the press away. */
  readonly released: (velocity: number) => void;
}

/** How far back the speed of a finger is measured (ms). */
const memory = 100;

/** Follows a finger up and down, from its press until it leaves. */
export function followDrag(start: ReactPointerEvent<HTMLElement>, { moved, released }: Drag) {
  const grip = start.currentTarget;
  const end = new AbortController();
  const { signal } = end;
  let trail = [{ y: start.clientY, time: start.timeStamp }];
  const remember = ({ clientY, timeStamp }: PointerEvent) => {
    trail = trail.filter(({ time }) => timeStamp - time < memory);
    trail.push({ y: clientY, time: timeStamp });
  };
  const follow = (event: PointerEvent) => {
    remember(event);
    moved(event.clientY - start.clientY);
  };
  const finish = (event: PointerEvent) => {
    end.abort();
    const [first] = trail;
    const time = first && event.timeStamp - first.time;
    const isThrown = event.type === 'pointerup' && first && time;
    released(isThrown ? ((event.clientY - first.y) / time) * 1000 : 0);
  };
  grip.setPointerCapture(start.pointerId);
  grip.addEventListener('pointermove', follow, { signal });
  grip.addEventListener('pointerup', finish, { signal });
  grip.addEventListener('pointercancel', finish, { signal });
}
