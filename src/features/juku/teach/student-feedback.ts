import { runCommand } from '../../../core/design/overlay/command';
import type { Ref } from '../../../core/state/ref';
import { both, type Both } from '../../../core/text/language';
import { jukuRepositoryProvider, type StudentFeedback } from '../data/juku-repository';
import { studentDashboardProvider } from '../data/readings';

export interface StudentPlace {
  readonly classId: string;
  readonly studentId: string;
}

export const feedbackCommand = ({ studentId }: StudentPlace, assignmentId: string) =>
  `juku:feedback:${assignmentId}:${studentId}`;

/** Sends one thing at a time about a task: words, a sticker, or that it is done. */
export async function sendStudentFeedback(
  ref: Pick<Ref, 'read' | 'control'>,
  student: StudentPlace,
  assignmentId: string,
  feedback: StudentFeedback,
): Promise<void> {
  const { classId, studentId } = student;
  const answer = await runCommand(ref, feedbackCommand(student, assignmentId), {
    send: () =>
      ref
        .read(jukuRepositoryProvider)
        .postStudentFeedback(classId, assignmentId, studentId, feedback),
    done: savedText(feedback),
    failed: both(
      "That didn't save, so try again in a moment",
      'Belum tersimpan, coba beberapa saat lagi',
    ),
  });
  if (answer?.is === 'Ok') await ref.control(studentDashboardProvider(student)).refresh();
}

function savedText({ markDone, praiseKey }: StudentFeedback): Both {
  if (markDone) return both('Marked done', 'Ditandai selesai');
  return praiseKey
    ? both('Sticker sent', 'Stiker terkirim')
    : both('Feedback saved', 'Feedback tersimpan');
}
