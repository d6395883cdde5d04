import type { Both } from '../../src/core/text/language';
import { tracks, type Track, type Unit } from './outline';

/** What stands at the end of a unit or a track. */
export interface Assessment {
  readonly id: string;
  readonly kind: 'checkpoint' | 'test_out' | 'exam';
  readonly title: Both;
  readonly questionCount: number;
  /** In percent. */
  readonly passingScore: number;
  /** Paid when it is passed for the first time. */
  readonly xpReward: number;
  /** Null where there is no hurry. */
  readonly perQuestionSeconds: number | null;
}

export const checkpointOf = ({ slug, title }: Unit): Assessment => ({
  id: `checkpoint-${slug}`,
  kind: 'checkpoint',
  title: { en: `Checkpoint: ${title.en}`, id: `Checkpoint: ${title.id}` },
  questionCount: 10,
  passingScore: 70,
  xpReward: 50,
  perQuestionSeconds: null,
});

/** For those who know the unit already. */
export const testOutOf = ({ slug, title }: Unit): Assessment => ({
  id: `test-out-${slug}`,
  kind: 'test_out',
  title: { en: `Test out: ${title.en}`, id: `Tes lompat: ${title.id}` },
  questionCount: 15,
  passingScore: 80,
  xpReward: 50,
  perQuestionSeconds: null,
});

export const examOf = ({ kind }: Track): Assessment =>
  kind === 'foundation'
    ? {
        id: 'exam-kana',
        kind: 'exam',
        title: { en: 'Kana exam', id: 'Ujian kana' },
        questionCount: 30,
        passingScore: 80,
        xpReward: 200,
        perQuestionSeconds: null,
      }
    : {
        id: 'exam-n5',
        kind: 'exam',
        title: { en: 'N5 exam', id: 'Ujian N5' },
        questionCount: 40,
        passingScore: 70,
        xpReward: 200,
        perQuestionSeconds: 45,
      };

/** An assessment and what it is about. */
export interface Subject {
  readonly assessment: Assessment;
  readonly track: Track;
  readonly units: readonly Unit[];
}

export const subjects: readonly Subject[] = tracks.flatMap((track) => [
  ...track.units.flatMap((unit) =>
    [checkpointOf(unit), testOutOf(unit)].map((assessment) => ({
      assessment,
      track,
      units: [unit],
    })),
  ),
  { assessment: examOf(track), track, units: track.units },
]);
