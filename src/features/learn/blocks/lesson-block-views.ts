import type { FunctionComponent } from 'react';

import type { LessonBlockName } from '../data/lesson-block';
import type { LessonBlockViewProps } from './lesson-block-context';
import { SectionHeader } from './section-header';
import {
  CalloutBlockView,
  ExampleBlockView,
  HeadingBlockView,
  ImageBlockView,
  ParagraphBlockView,
  VocabularyBlockView,
} from './text-block-views';
import { UnsupportedBlockNotice } from './unsupported-block-notice';

/**
 * A line for each kind of block. A view loads its code when it is first drawn, with `lazyScreen`;
 * the step around the blocks waits for all of them, so that they do not appear one by one.
 */
export const lessonBlockViews: {
  readonly [Name in LessonBlockName]: FunctionComponent<LessonBlockViewProps<Name>>;
} = {
  UnknownBlock: UnsupportedBlockNotice,
  ReadingDrillBlock: UnsupportedBlockNotice,
  KanjiCardBlock: UnsupportedBlockNotice,
  SpeakingBlock: UnsupportedBlockNotice,
  AudioBlock: UnsupportedBlockNotice,
  VideoBlock: UnsupportedBlockNotice,
  KanaStrokeBlock: UnsupportedBlockNotice,
  KanaDrillBlock: UnsupportedBlockNotice,
  KanaChartBlock: UnsupportedBlockNotice,
  SelfIntroBuilderBlock: UnsupportedBlockNotice,
  TrueFalseBlock: UnsupportedBlockNotice,
  ListeningPickBlock: UnsupportedBlockNotice,
  ComicBubbleFillBlock: UnsupportedBlockNotice,
  PersonaDrillBlock: UnsupportedBlockNotice,
  PatternMatrixBlock: UnsupportedBlockNotice,
  DialogueBlock: UnsupportedBlockNotice,
  VocabularyListBlock: UnsupportedBlockNotice,
  SectionMarkerBlock: SectionHeader,
  VocabularyBlock: VocabularyBlockView,
  ImageBlock: ImageBlockView,
  ExampleBlock: ExampleBlockView,
  CalloutBlock: CalloutBlockView,
  ParagraphBlock: ParagraphBlockView,
  HeadingBlock: HeadingBlockView,
};
