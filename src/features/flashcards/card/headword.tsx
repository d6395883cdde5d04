import { JpText } from '../../../core/design/components/jp-text';
import { PracticeSquares } from '../../../core/design/components/practice-squares';
import { useMediaQuery } from '../../../core/design/media-query';

/** What the card is about, as large as it fits. Short words stand in the squares of a school notebook. */
export function Headword({ text, reading = null }: { text: string; reading?: string | null }) {
  const size = useHeadwordSize(text.length);
  if (text.length <= 4) return <PracticeSquares text={text} reading={reading} size={size} />;
  return (
    <JpText
      text={text}
      reading={reading}
      slot="isolated"
      face="teach"
      size={size}
      textAlign="center"
    />
  );
}

/** By the longest text that a size is for: on phones, from 640 pixels and from 768. */
const sizes = [
  [2, 48, 60, 72],
  [4, 36, 48, 60],
  [6, 30, 36, 48],
  [10, 24, 30, 36],
  [16, 20, 24, 30],
  [Infinity, 18, 20, 24],
] as const;

function useHeadwordSize(length: number): number {
  const isMiddle = useMediaQuery('(min-width: 640px)');
  const isWide = useMediaQuery('(min-width: 768px)');
  const [, phone, middle, wide] = sizes.find(([longest]) => length <= longest) ?? sizes[5];
  return isWide ? wide : isMiddle ? middle : phone;
}
