import type { LessonBlockOf } from '../data/lesson-block';
import type { LessonAudioHandle } from './lesson-block-context';

export type VocabularyItem = LessonBlockOf<'VocabularyListBlock'>['items'][number];

/** A word with several readings has a slash between them. What holds no kana cannot be spoken. */
export const splitAnswerAlternatives = ({
  reading,
}: Pick<VocabularyItem, 'reading'>): readonly string[] =>
  (reading ?? '')
    .split(/[/／]/)
    .map((one) => one.trim())
    .filter((one) => /[ぁ-ゖァ-ヺーゝゞヽヾ]/.test(one));

export async function playVocabularyItem(
  item: VocabularyItem,
  audio: LessonAudioHandle,
): Promise<void> {
  const readings = splitAnswerAlternatives(item);
  for (const text of readings.length > 0 ? readings : [item.japanese]) {
    // Where another word was pressed meanwhile, that one has the voice.
    if ((await audio.speakLessonText(text)) !== 'spoken') return;
  }
}
