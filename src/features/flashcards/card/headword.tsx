import { JpText } from '../../../core/design/components/jp-text';
import { PracticeSquares } from '../../../core/design/components/practice-squares';
import { useTextSize } from '../../../core/design/components/text-size';

/** What the card is about, as large as it fits. Short words stand in the squares of a school notebook. */
export function Headword({ text, reading = null }: { text: string; reading?: string | null }) {
  const size = useTextSize(text.length);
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
