import { JpText } from '../../../core/design/components/jp-text';
import type { JpFace } from '../../../core/models/design';
import type { ReadingSlot } from '../../../core/models/lesson';
import { sentenceSegments } from '../../../core/text/sentence-reading';
import type { LessonBlockContext } from './lesson-block-context';

interface LessonJapaneseTextProps {
  readonly text: string;
  readonly reading?: string | null;
  readonly romaji?: string | null;
  readonly slot: ReadingSlot;
  readonly context: LessonBlockContext;
  readonly size?: number;
  readonly face?: JpFace;
  readonly fontWeight?: number;
}

/** Japanese as lessons write it, from words to whole sentences: with the readings that the learner wants. */
export const LessonJapaneseText = ({ context, ...props }: LessonJapaneseTextProps) => (
  <JpText
    {...props}
    segments={props.reading ? sentenceSegments(props.text, props.reading) : null}
    level="n5"
    furigana={context.furigana}
    surface="question"
    display="furigana"
  />
);
