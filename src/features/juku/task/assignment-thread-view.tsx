import { useServerNow } from '../../../core/account/server-now';
import { LabelChip } from '../../../core/design/components/badges';
import { ComesIntoSight } from '../../../core/design/components/in-sight';
import { MixedText } from '../../../core/design/components/mixed-text';
import { PersonAvatar } from '../../../core/design/components/person-row';
import { EmptyStateView } from '../../../core/design/components/states';
import { calendarMonthIcon, forumIcon, targetIcon } from '../../../core/design/icons/catalogue';
import { Icon, type IconSource } from '../../../core/design/icons/icon';
import { parseJlptLevel } from '../../../core/models/jlpt-level';
import { deletedAccount } from '../../../core/text/deleted-account';
import { clockTime, monthDay, shortDate } from '../../../core/text/format';
import { both, useText, useUiLocale } from '../../../core/text/language';
import {
  assignmentTargetText,
  isAssignmentOverdue,
  type Assignment,
  type AssignmentComment,
  type AssignmentThread,
} from '../data/assignment';
import { ClosedClassNote, useIsClosed } from '../pieces/closed-class';
import { JukuSection } from '../pieces/juku-section';
import { ProgressSheet } from './progress-sheet';
import type { TaskPlace } from './task-commands';

import styles from './task.module.css';

export function AssignmentThreadView({
  place,
  thread: { assignment, comments },
  atDiscussion,
}: {
  place: TaskPlace;
  thread: AssignmentThread;
  /** Whoever was told of a comment comes for the last one. */
  atDiscussion: boolean;
}) {
  const t = useText();
  const isClosed = useIsClosed(place.classId);
  const last = atDiscussion ? comments.at(-1) : undefined;
  const { instructions, mySubmission } = assignment;
  return (
    <div className={styles.page}>
      <AssignmentFacts assignment={assignment} />
      {instructions && (
        <p className={styles.instructions}>
          <MixedText text={instructions} />
        </p>
      )}
      {mySubmission && <ProgressSheet place={place} submission={mySubmission} />}
      <JukuSection title={t('Discussion', 'Diskusi')}>
        {comments.length === 0 ? (
          <EmptyStateView
            icon={forumIcon}
            title={t('No comments yet', 'Belum ada komentar')}
            body={isClosed ? undefined : t(askAway)}
          />
        ) : (
          comments.map((comment) =>
            comment === last ? (
              <ComesIntoSight key={comment.id}>
                <AssignmentCommentTile comment={comment} />
              </ComesIntoSight>
            ) : (
              <AssignmentCommentTile key={comment.id} comment={comment} />
            ),
          )
        )}
        {isClosed && <ClosedClassNote />}
      </JukuSection>
    </div>
  );
}

const askAway = both(
  'Ask anything unclear about this task. Everyone in the class can read the answer.',
  'Tanyakan hal yang belum jelas soal tugas ini. Seluruh anggota kelas bisa membaca jawabannya.',
);

function AssignmentFacts({ assignment }: { assignment: Assignment }) {
  const t = useText();
  const locale = useUiLocale();
  const isOverdue = isAssignmentOverdue(assignment, useServerNow());
  const target = assignmentTargetText(assignment, locale);
  const level = parseJlptLevel(assignment.targetLevel);
  const date = assignment.dueAt !== null && shortDate(assignment.dueAt, locale);
  return (
    <div className={styles.facts}>
      {target && <AssignmentInfoChip icon={targetIcon}>{target}</AssignmentInfoChip>}
      {level && <LabelChip level={level} size="medium" />}
      {date && (
        <AssignmentInfoChip icon={calendarMonthIcon} isLoud={isOverdue}>
          {t(`Due ${date}`, `Tenggat ${date}`)}
        </AssignmentInfoChip>
      )}
    </div>
  );
}

const AssignmentInfoChip = ({
  icon,
  isLoud = false,
  children,
}: {
  icon: IconSource;
  isLoud?: boolean;
  children: string;
}) => (
  <span className={isLoud ? styles.loudFact : styles.fact}>
    <Icon of={icon} size={18} />
    {children}
  </span>
);

function AssignmentCommentTile({
  comment: { displayName: name, createdAt, body },
}: {
  comment: AssignmentComment;
}) {
  const t = useText();
  const locale = useUiLocale();
  const displayName = name || t(deletedAccount);
  return (
    <article className={styles.comment}>
      <PersonAvatar person={{ displayName, avatarUrl: null }} size={40} />
      <div>
        <h3>
          <bdi>{displayName}</bdi>
          <time>{`${monthDay(createdAt, locale)}, ${clockTime(createdAt, locale)}`}</time>
        </h3>
        <p>
          <MixedText text={body} />
        </p>
      </div>
    </article>
  );
}
