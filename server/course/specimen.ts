import type { UiLocale } from '../../src/core/models/account';
import type { LessonBlock } from '../../src/features/learn/data/lesson-block';
import type { LessonDetail } from '../../src/features/learn/data/lesson-detail';
import type { LessonStepMeta } from '../../src/features/learn/data/lesson-steps';
import type { Told } from '../shared/reply';
import { contentOfLesson } from './lesson-document';
import { places } from './outline';

/** Kinds of blocks that the course does without, and one that no client knows. */
const unused: readonly Told<LessonBlock, 'type' | 'text'>[] = [
  { type: 'heading', level: 2, text: 'Heading' },
  { type: 'image', src: '/icon-192.png', alt: 'An icon', caption: 'Caption' },
  { type: 'vocabulary', wordSenseId: 1, note: 'Note' },
  { type: 'video', provider: 'youtube', videoId: 'none', title: 'Video' },
  { type: 'audio', src: 'none.mp3', label: 'Audio' },
  { type: 'hologram' },
];

export const specimenSlug = 'every-kind-of-block';

/** For tests, and for those who draw blocks: a lesson outside of the path with one block of each kind. */
export function specimenFor(locale: UiLocale): Told<LessonDetail, 'content'> {
  const kinds = new Map<unknown, Told<LessonBlock>>();
  for (const { lesson } of places) {
    for (const block of contentOfLesson(lesson, locale)) {
      if (!kinds.has(block.type)) kinds.set(block.type, block);
    }
  }
  const content = [...kinds.values(), ...unused];
  const steps: readonly Told<LessonStepMeta>[] = [
    { blockStart: 0, blockEnd: content.length, title: 'Every kind of block' },
  ];
  return { id: specimenSlug, slug: specimenSlug, title: 'Every kind of block', content, steps };
}
