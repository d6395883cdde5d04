import { Button } from '../../../core/design/components/button';
import { Pressable } from '../../../core/design/components/pressable';
import { RuledText } from '../../../core/design/components/ruled-text';
import { tiltForText } from '../../../core/design/components/tilt';
import {
  favoriteIcon,
  localFireDepartmentIcon,
  militaryTechIcon,
  starIcon,
  trophyIcon,
  wandStarsIcon,
} from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import { useIsBusy } from '../../../core/design/overlay/command';
import { useNotifier, useScope } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { isSettled, type AssignmentSubmission } from '../data/assignment';
import type { StudentFeedback } from '../data/juku-repository';
import { praiseStickers } from '../data/praise-stickers';
import { useIsClosed } from '../pieces/closed-class';
import {
  feedbackCommand,
  feedbackDraft,
  saveStudentFeedback,
  type StudentPlace,
} from './student-feedback';

import styles from './student.module.css';

const stickerIcons: { readonly [name: string]: IconSource | undefined } = {
  flame: localFireDepartmentIcon,
  star: starIcon,
  trophy: trophyIcon,
  sparkles: wandStarsIcon,
  heart: favoriteIcon,
};

/** The Sensei's words on the lines of a notebook, with stickers below. In a closed class they are only read. */
export function FeedbackEditor({
  student,
  assignmentId,
  submission,
}: {
  student: StudentPlace;
  assignmentId: string;
  submission: AssignmentSubmission;
}) {
  const t = useText();
  const scope = useScope();
  const [{ text }, draft] = useNotifier(feedbackDraft(student, assignmentId));
  const words = text ?? submission.teacherFeedback ?? '';
  const isBusy = useIsBusy(feedbackCommand(student, assignmentId));
  const send = (feedback: StudentFeedback) =>
    void saveStudentFeedback(scope, student, assignmentId, feedback);
  const hint = t('Write feedback for this student...', 'Tulis feedback untuk murid ini...');
  const isClosed = useIsClosed(student.classId);
  return (
    <div className={styles.editor}>
      <RuledText lines={2}>
        <textarea
          rows={2}
          maxLength={4000}
          placeholder={hint}
          aria-label={hint}
          value={words}
          readOnly={isClosed}
          onChange={(event) => draft.write({ text: event.target.value })}
        />
      </RuledText>
      {!isClosed && (
        <FeedbackActions
          isDone={isSettled(submission)}
          isBusy={isBusy}
          words={words}
          onSend={send}
        />
      )}
    </div>
  );
}

function FeedbackActions({
  isDone,
  isBusy,
  words,
  onSend,
}: {
  isDone: boolean;
  isBusy: boolean;
  words: string;
  onSend: (feedback: StudentFeedback) => void;
}) {
  const t = useText();
  return (
    <>
      <div className={styles.stickers}>
        {praiseStickers.map(({ id, icon, label }) => (
          <Pressable
            key={id}
            feel="chip"
            className={styles.sticker}
            style={{ rotate: `${tiltForText(id) / 3}rad` }}
            aria-disabled={isBusy}
            onTap={() => onSend({ praiseKey: id })}
          >
            <Icon of={stickerIcons[icon] ?? militaryTechIcon} size={18} />
            {t(label)}
          </Pressable>
        ))}
      </div>
      <div className={styles.actions}>
        {!isDone && (
          <Button look="line" disabled={isBusy} onTap={() => onSend({ markDone: true })}>
            {t('Mark done', 'Tandai selesai')}
          </Button>
        )}
        <Button busy={isBusy} onTap={() => onSend({ comment: words.trim() })}>
          {isBusy ? t('Saving...', 'Menyimpan...') : t('Send feedback', 'Kirim feedback')}
        </Button>
      </div>
      {!isDone && (
        <p className={styles.note}>
          {t(
            "Marking it done doesn't change the progress the app counts.",
            'Menandai selesai tidak mengubah progres yang dihitung aplikasi.',
          )}
        </p>
      )}
    </>
  );
}
