/*
 * Sends what a teacher says about one student's task and brings the open dashboard in line with
 * it. The text being written lives in a draft for each task and student, apart from the dashboard.
 * A save seals that draft, runs the command, and only after an Ok answer puts the comment into the
 * dashboard, clears the draft and refreshes. On another outcome the draft stays, so the same words
 * can be sent again.
 */
import { draft } from '../../../core/data/draft';
import { runCommand } from '../../../core/design/overlay/command';
import { textOrNull } from '../../../core/records/json/values';
import type { Scope } from '../../../core/state/ref';
import { both, type Both } from '../../../core/text/language';
import { jukuRepositoryProvider, type StudentFeedback } from '../data/juku-repository';
import { studentDashboardProvider } from '../data/readings';
import type { StudentDashboard } from '../data/students';
import { refusedInClass } from './refused-in-class';

export interface StudentPlace {
  readonly classId: string;
  readonly studentId: string;
}

export const feedbackCommand = ({ studentId }: StudentPlace, assignmentId: string) =>
  `juku:feedback:${assignmentId}:${studentId}`;

const feedbackDrafts = draft('studentFeedback', ({ text }) => ({ text: textOrNull(text) }));

/** What the Sensei is writing instead of what the student has read so far. Null: nothing. */
export const feedbackDraft = ({ studentId }: StudentPlace, assignmentId: string) =>
  feedbackDrafts(`${assignmentId} ${studentId}`);

/** Sends one thing at a time about a task: words, a sticker, or that it is done. */
export async function saveStudentFeedback(
  ref: Scope,
  student: StudentPlace,
  assignmentId: string,
  feedback: StudentFeedback,
): Promise<void> {
  const { classId, studentId } = student;
  const writing = feedbackDraft(student, assignmentId);
  // Sealed before the request, because the id of the seal goes along as clientMutationId. A second
  // try with unchanged words then sends an identical body.
  const sent = ref.control(writing).seal();
  const { comment } = feedback;
  // The test is for undefined, so an empty comment still counts as a comment and carries the id. A
  // sticker or a done mark goes out without one.
  const told = comment === undefined ? feedback : { ...feedback, clientMutationId: sent.id };
  const answer = await runCommand(ref, feedbackCommand(student, assignmentId), {
    send: () =>
      ref.read(jukuRepositoryProvider).postStudentFeedback(classId, assignmentId, studentId, told),
    done: savedText(feedback),
    failed: (failure) => refusedInClass(failure) ?? notSaved,
  });
  if (answer?.is !== 'Ok') return;
  const dashboard = ref.control(studentDashboardProvider(student));
  if (comment !== undefined) {
    // The dashboard takes the comment before the draft is cleared. The task card falls back from
    // the draft to teacherFeedback, so the other order could show the old words for a moment.
    dashboard.update((now) => withFeedback(now, assignmentId, comment));
    ref.control(writing).clear(sent);
  }
  await dashboard.refresh();
}

const notSaved = both(
  "That didn't save, so try again in a moment",
  'Belum tersimpan, coba beberapa saat lagi',
);

const withFeedback = (dashboard: StudentDashboard, assignmentId: string, comment: string) =>
  dashboard.copy({
    submissions: dashboard.submissions.map((one) => {
      if (one.assignment.id !== assignmentId) return one;
      // An empty comment is kept as null, the same as no feedback.
      return one.copy({ submission: one.submission.copy({ teacherFeedback: comment || null }) });
    }),
  });

/**
 * With several fields set, markDone wins over praiseKey. What has neither is reported as saved
 * feedback.
 */
function savedText({ markDone, praiseKey }: StudentFeedback): Both {
  if (markDone) return both('Marked done', 'Ditandai selesai');
  return praiseKey
    ? both('Sticker sent', 'Stiker terkirim')
    : both('Feedback saved', 'Feedback tersimpan');
}
