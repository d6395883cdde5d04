/*
 * Shows one task of a student with its state and progress, and a toggle that opens the feedback
 * editor underneath. The card itself holds only whether it is open. The words come from the shared
 * draft or, without one, from the submission, and they decide together with the state of the class
 * whether the toggle is shown.
 */
import { useId, useState } from 'react';

import { Pill } from '../../../core/design/components/badges';
import { Card } from '../../../core/design/components/card';
import { Pressable } from '../../../core/design/components/pressable';
import { SlideReveal } from '../../../core/design/components/slide-reveal';
import { keyboardArrowDownIcon, keyboardArrowUpIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import type { StudentSubmission } from '../data/students';
import { useIsClosed } from '../pieces/closed-class';
import { AssignmentTargetProgress, SubmissionStateChip } from '../pieces/submission';
import { FeedbackEditor } from './feedback-editor';
import { feedbackDraft, type StudentPlace } from './student-feedback';

import styles from './student.module.css';

/** How a student is with one task, and below it what the Sensei says to that. */
export function StudentTaskCard({
  student,
  work: { assignment, submission },
}: {
  student: StudentPlace;
  work: StudentSubmission;
}) {
  const t = useText();
  // Ties the toggle to the region it opens. The element with this id stays in the page while the
  // editor is folded away, so aria-controls has a target in both states.
  const id = useId();
  const [isOpen, setOpen] = useState(false);
  // In a closed class the toggle remains only where there are words to read, and an unsent draft
  // counts as such.
  const isClosed = useIsClosed(student.classId);
  const draft = useWatch(feedbackDraft(student, assignment.id), ({ text }) => text);
  // Null falls through to the saved feedback, but an empty string would not: a draft of '' over a
  // saved 'Hebat!' gives false.
  const hasWords = !!(draft ?? submission.teacherFeedback);
  return (
    <Card>
      <section className={styles.task}>
        <header>
          <h3>{assignment.title}</h3>
          <SubmissionStateChip submission={submission} />
        </header>
        <AssignmentTargetProgress submission={submission} />
        {(hasWords || !isClosed) && (
          <Pressable
            className={styles.toggle}
            aria-expanded={isOpen}
            aria-controls={id}
            onTap={() => setOpen(!isOpen)}
          >
            {t('Feedback for this student', 'Feedback untuk murid ini')}
            <span>
              {submission.awaitsFeedback && <Pill>{t('None yet', 'Belum ada')}</Pill>}
              <Icon of={isOpen ? keyboardArrowUpIcon : keyboardArrowDownIcon} size={20} />
            </span>
          </Pressable>
        )}
        <div id={id}>
          <SlideReveal quiet>
            {isOpen && (
              <FeedbackEditor
                student={student}
                assignmentId={assignment.id}
                submission={submission}
              />
            )}
          </SlideReveal>
        </div>
      </section>
    </Card>
  );
}
