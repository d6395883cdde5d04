import type { Both } from '../../src/core/text/language';
import type { Track, Unit } from './outline';

/** What stands at the end of a unit or a track. */
export interface Assessment {
  readonly id: string;
  readonly kind: 'checkpoint' | 'test_out' | 'exam';
  readonly title: Both;
  readonly questionCount: number;
  /** In percent. */
  readonly passingScore: number;
  readonly durationMinutes: number | null;
}

export const checkpointOf = ({ slug, title }: Unit): Assessment => ({
  id: `checkpoint-${slug}`,
  kind: 'checkpoint',
  title: { en: `Checkpoint: ${title.en}`, id: `Checkpoint: ${title.id}` },
  questionCount: 10,
  passingScore: 70,
  durationMinutes: null,
});

/** For those who know the unit already. */
export const testOutOf = ({ slug, title }: Unit): Assessment => ({
  id: `test-out-${slug}`,
  kind: 'test_out',
  title: { en: `Test out: ${title.en}`, id: `Tes lompat: ${title.id}` },
  questionCount: 15,
  passingScore: 80,
  durationMinutes: null,
});

export const examOf = ({ kind }: Track): Assessment =>
  kind === 'foundation'
    ? {
        id: 'exam-kana',
        kind: 'exam',
        title: { en: 'Kana exam', id: 'Ujian kana' },
        questionCount: 30,
        passingScore: 80,
        durationMinutes: null,
      }
    : {
        id: 'exam-n5',
        kind: 'exam',
        title: { en: 'N5 exam', id: 'Ujian N5' },
        questionCount: 40,
        passingScore: 70,
        durationMinutes: 30,
      };
