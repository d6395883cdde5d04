import { memo } from 'react';

import { useReadings } from '../../../core/design/components/furigana';
import { JpText } from '../../../core/design/components/jp-text';
import { PracticeSquares } from '../../../core/design/components/practice-squares';
import { useTextSize } from '../../../core/design/components/text-size';
import { ReadAloud } from '../../../core/practice/read-aloud';
import { loneWord } from '../../../core/text/ruby';

interface HeadwordProps {
  readonly text: string;
  readonly reading?: string | null;
}

/** What the card is about, as large as it fits. Short words stand in the squares of a school notebook. */
export const Headword = memo(function Headword({ text, reading = null }: HeadwordProps) {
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
});

/** A question or an answer: said once, as it is read, or as it is written where its reading is hidden. */
export function SaidHeadword({ isSaid, ...word }: HeadwordProps & { isSaid: boolean }) {
  const { look } = useReadings(loneWord);
  return (
    <ReadAloud isNow={isSaid} japanese={(look === 'shown' && word.reading) || word.text}>
      <Headword {...word} />
    </ReadAloud>
  );
}
