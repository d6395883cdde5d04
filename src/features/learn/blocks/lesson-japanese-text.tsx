import { JpText } from '../../../core/design/components/jp-text';
import type { JpFace } from '../../../core/models/design';
import type { ReadingSlot } from '../../../core/models/lesson';
import { sentenceSegments } from '../../../core/text/sentence-reading';

interface LessonJapaneseTextProps {
  readonly text: string;
  readonly reading?: string | null;
  readonly romaji?: string | null;
  readonly slot: ReadingSlot;
  readonly size?: number;
  readonly face?: JpFace;
  readonly fontWeight?: number;
}

/** Japanese as lessons write it, from words to whole sentences. */
export const LessonJapaneseText = (props: LessonJapaneseTextProps) => (
  <JpText
    {...props}
    segments={props.reading ? sentenceSegments(props.text, props.reading) : null}
  />
);
