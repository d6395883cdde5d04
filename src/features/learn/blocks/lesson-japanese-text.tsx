import { JpText } from '../../../core/design/components/jp-text';
import type { JpFace } from '../../../core/models/design';
import type { ReadingSlot } from '../../../core/models/lesson';
import type { LessonBlockContext } from './lesson-block-context';

interface LessonJapaneseTextProps {
  readonly text: string;
  readonly reading?: string | null;
  readonly romaji?: string | null;
  readonly slot: ReadingSlot;
  readonly context: LessonBlockContext;
  readonly size?: number;
  readonly face?: JpFace;
}

/** Japanese as lessons write it: always with the readings that the learner wants to see. */
export const LessonJapaneseText = ({ context, ...text }: LessonJapaneseTextProps) => (
  <JpText {...text} level="n5" furigana={context.furigana} surface="question" display="furigana" />
);
