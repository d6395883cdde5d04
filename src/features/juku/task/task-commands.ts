import { textDraft } from '../../../core/data/draft';
import { runCommand, tryAgainText } from '../../../core/design/overlay/command';
import { noticeProvider } from '../../../core/design/overlay/notices';
import type { Scope } from '../../../core/state/ref';
import { both, type Both } from '../../../core/text/language';
import { isSettled, type AssignmentComment, type AssignmentThread } from '../data/assignment';
import { jukuRepositoryProvider } from '../data/juku-repository';
import { assignmentThreadControllerProvider } from '../data/readings';
import { classroomErrorCodeOf, type ClassroomErrorCode } from '../data/refusal';

export interface TaskPlace {
  readonly classId: string;
  readonly assignmentId: string;
}

export const checkCommand = ({ assignmentId }: TaskPlace) => `juku:check:${assignmentId}`;
export const commentCommand = ({ assignmentId }: TaskPlace) => `juku:comment:${assignmentId}`;

/** Has the server measure again what the learner has reached. */
export async function checkProgress(ref: Scope, place: TaskPlace): Promise<void> {
  const answer = await runCommand(ref, checkCommand(place), {
    async send() {
      const { classId, assignmentId } = place;
      const measured = await ref
        .read(jukuRepositoryProvider)
        .evaluateAssignment(classId, assignmentId);
      await ref.control(assignmentThreadControllerProvider(place)).refresh();
      return measured;
    },
    // Who is not in the class any more reads that on the page.
    failed: (failure) =>
      classroomErrorCodeOf(failure) === 'notAMember' ? undefined : tryAgainText,
  });
  if (answer?.is !== 'Ok') return;
  // It may have been done before, while the page still showed it as open.
  const { known } = ref.read(assignmentThreadControllerProvider(place));
  const submission = known?.value.assignment.mySubmission;
  const isDone = answer.value || (!!submission && isSettled(submission));
  const text = isDone
    ? both('This task is done', 'Tugas ini selesai')
    : both(
        "Progress checked, and the task isn't done yet",
        'Progres sudah dicek, tugas ini belum selesai',
      );
  ref.control(noticeProvider).show({ text });
}

/** By the task. */
export const commentDraft = textDraft('comment');

/** Tells whether it has arrived. */
export async function postComment(ref: Scope, place: TaskPlace): Promise<boolean> {
  const { classId, assignmentId } = place;
  const draft = commentDraft(assignmentId);
  const sent = ref.control(draft).seal();
  const answer = await runCommand(ref, commentCommand(place), {
    send: () => ref.read(jukuRepositoryProvider).postAssignmentComment(classId, assignmentId, sent),
    failed: (failure) => refusalTexts[classroomErrorCodeOf(failure)] ?? notPosted,
  });
  if (answer?.is !== 'Ok') return false;
  ref.control(draft).clear(sent);
  const thread = ref.control(assignmentThreadControllerProvider(place));
  const { value: comment } = answer;
  if (comment) thread.update((now) => withComment(now, comment));
  void thread.refresh(); // others may have written meanwhile
  return true;
}

const withComment = (thread: AssignmentThread, comment: AssignmentComment) =>
  thread.copy({
    comments: [...thread.comments.filter(({ id }) => id !== comment.id), comment],
  });

const notPosted = both('Could not post comment.', 'Gagal mengirim komentar.');
const isClosed = both(
  'This class is closed now, so your comment was not posted.',
  'Kelas ini sudah ditutup, jadi komentarmu tidak terkirim.',
);
const refusalTexts: Readonly<Partial<Record<ClassroomErrorCode, Both>>> = {
  classArchived: isClosed,
  classSuspended: isClosed,
  notAMember: both(
    "You're not in this class anymore, so your comment was not posted.",
    'Kamu bukan anggota kelas ini lagi, jadi komentarmu tidak terkirim.',
  ),
};
