import type { MapPoint } from './conquest-network';
import { onMap } from './line-layout';
import type { LandmarkArt } from './network-spec';

/** The corners of a landmark on the map, near enough to keep names away from it. */
export function landmarkOutline({ position, path }: LandmarkArt): readonly MapPoint[] {
  const corner = onMap(position);
  let [x, y] = [0, 0];
  return Array.from((path ?? '').matchAll(/([A-Z])([^A-Z]*)/g)).flatMap(([, command, args]) => {
    const numbers = args?.match(/-?[\d.]+/g)?.map(Number) ?? [];
    if (command === 'H') [x = x] = numbers;
    else if (command === 'V') [y = y] = numbers;
    else [x = x, y = y] = numbers.slice(-2);
    return { x: corner.x + x, y: corner.y + y };
  });
}
