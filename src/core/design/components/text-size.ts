import { useMediaQuery } from '../media-query';

/** On phones, also on their side, from 640 pixels and from 768. */
const sizes = [
  [48, 60, 72],
  [36, 48, 60],
  [30, 36, 48],
  [24, 30, 36],
  [20, 24, 30],
] as const;
const smallest = [18, 20, 24] as const;

/** The longest texts for each size but the smallest. */
type Lengths = readonly [number, number, number, number, number];

/** How large a text of that length may stand alone on its page. */
export function useTextSize(length: number, longest: Lengths = [2, 4, 6, 10, 16]): number {
  const isMiddle = useMediaQuery('(min-width: 640px) and (min-height: 481px)');
  const isWide = useMediaQuery('(min-width: 768px) and (min-height: 481px)');
  const step = longest.findIndex((limit) => length <= limit);
  const [phone, middle, wide] = sizes[step] ?? smallest;
  return isWide ? wide : isMiddle ? middle : phone;
}
