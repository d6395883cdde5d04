import { use, type FunctionComponent } from 'react';

import { whenIdle } from '../../../core/platform/when-idle';
import { lazyScreen, ScreenNotLoaded, type LazyScreen } from '../../../core/router/lazy-screen';
import type { LessonBlockName } from '../data/lesson-block';
import type { LessonStep } from '../data/lesson-steps';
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
  readonly [Name in LessonBlockName]:
    | FunctionComponent<LessonBlockViewProps<Name>>
    | LazyScreen<LessonBlockViewProps<Name>>;
} = {
  UnknownBlock: UnsupportedBlockNotice,
  ReadingDrillBlock: lazyScreen(
    async () => (await import('./reading-drill-view')).ReadingDrillView,
  ),
  KanjiCardBlock: lazyScreen(async () => (await import('./todays-kanji-card')).TodaysKanjiCard),
  SpeakingBlock: lazyScreen(async () => (await import('./say-aloud-card')).SayAloudCard),
  AudioBlock: lazyScreen(async () => (await import('./media-notices')).AudioNotice),
  VideoBlock: lazyScreen(async () => (await import('./media-notices')).VideoNotice),
  KanaStrokeBlock: lazyScreen(
    async () => (await import('./stroke-order-notice')).StrokeOrderNotice,
  ),
  KanaDrillBlock: lazyScreen(
    async () => (await import('./recognition-drill-view')).RecognitionDrillView,
  ),
  KanaChartBlock: lazyScreen(async () => (await import('./kana-chart-view')).KanaChartView),
  SelfIntroBuilderBlock: lazyScreen(
    async () => (await import('./self-intro-builder-view')).SelfIntroBuilderView,
  ),
  TrueFalseBlock: lazyScreen(async () => (await import('./true-false-view')).TrueFalseView),
  ListeningPickBlock: lazyScreen(
    async () => (await import('./listening-pick-view')).ListeningPickView,
  ),
  ComicBubbleFillBlock: lazyScreen(
    async () => (await import('./fill-the-scene-view')).FillTheSceneView,
  ),
  PersonaDrillBlock: lazyScreen(
    async () => (await import('./persona-drill-view')).PersonaDrillView,
  ),
  PatternMatrixBlock: lazyScreen(
    async () => (await import('./pattern-matrix-view')).PatternMatrixView,
  ),
  DialogueBlock: lazyScreen(async () => (await import('./conversation-scene')).ConversationScene),
  VocabularyListBlock: lazyScreen(
    async () => (await import('./vocabulary-list-view')).VocabularyListView,
  ),
  SectionMarkerBlock: SectionHeader,
  VocabularyBlock: VocabularyBlockView,
  ImageBlock: ImageBlockView,
  ExampleBlock: ExampleBlockView,
  CalloutBlock: CalloutBlockView,
  ParagraphBlock: ParagraphBlockView,
  HeadingBlock: HeadingBlockView,
};

/** Fetches the code for these steps while the learner reads, so that none has to wait for it later. */
export async function loadBlockViews(steps: readonly LessonStep[]): Promise<void> {
  await whenIdle();
  const names = new Set(steps.flatMap(({ blocks }) => blocks.map(({ block }) => block.is)));
  for (const name of names) {
    const view = lessonBlockViews[name];
    if ('load' in view) view.load().catch(tryAgainLater);
  }
}

/** Waits until the blocks can be drawn, and fails if they cannot, just as the step itself does. */
export function useBlockViews({ blocks }: LessonStep): void {
  for (const { block } of blocks) {
    const view = lessonBlockViews[block.is];
    if ('load' in view) use(view.load());
  }
}

function tryAgainLater(error: unknown): void {
  if (error instanceof ScreenNotLoaded) error.forget();
}
