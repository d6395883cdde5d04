import { ReadingView } from '../../../core/data/status/reading-view';
import { ComesIntoSight } from '../../../core/design/components/in-sight';
import { MixedText } from '../../../core/design/components/mixed-text';
import { PersonAvatar } from '../../../core/design/components/person-row';
import { StaleNote } from '../../../core/design/components/stale-note';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { forumIcon } from '../../../core/design/icons/catalogue';
import { deletedAccount } from '../../../core/text/deleted-account';
import { clockTime, monthDay } from '../../../core/text/format';
import { both, useText, useUiLocale } from '../../../core/text/language';
import type { AssignmentComment } from '../data/assignment';
import { assignmentThreadControllerProvider } from '../data/readings';
import { ClosedClassNote, useIsClosed } from '../pieces/closed-class';
import { JukuSection } from '../pieces/juku-section';
import type { TaskPlace } from './task-commands';

import styles from './task.module.css';

/** What the class says about a task. */
export function Discussion({ place, atLast }: { place: TaskPlace; atLast: boolean }) {
  const t = useText();
  const isClosed = useIsClosed(place.classId);
  return (
    <JukuSection title={t('Discussion', 'Diskusi')}>
      <ReadingView
        of={assignmentThreadControllerProvider(place)}
        note={null}
        skeleton={<LoadingStateView label={t('Loading the comments', 'Memuat komentar')} />}
        failed={(again, failure) => (
          <StaleNote
            cause={failure}
            text={failure.is === 'network' ? comeLater : notLoaded}
            onRetry={again}
          />
        )}
      >
        {({ comments }) =>
          comments.length === 0 ? (
            <EmptyStateView
              icon={forumIcon}
              title={t('No comments yet', 'Belum ada komentar')}
              body={isClosed ? undefined : t(askAway)}
            />
          ) : (
            <Comments comments={comments} atLast={atLast} />
          )
        }
      </ReadingView>
      {isClosed && <ClosedClassNote />}
    </JukuSection>
  );
}

const comeLater = both(
  "The comments appear once you're online.",
  'Komentarnya menyusul begitu ada koneksi.',
);
const notLoaded = both("The comments didn't load.", 'Komentarnya gagal dimuat.');
const askAway = both(
  'Ask anything unclear about this task. Everyone in the class can read the answer.',
  'Tanyakan hal yang belum jelas soal tugas ini. Seluruh anggota kelas bisa membaca jawabannya.',
);

function Comments({
  comments,
  atLast,
}: {
  comments: readonly AssignmentComment[];
  atLast: boolean;
}) {
  const last = atLast ? comments.at(-1) : undefined;
  return comments.map((comment) =>
    comment === last ? (
      <ComesIntoSight key={comment.id}>
        <AssignmentCommentTile comment={comment} />
      </ComesIntoSight>
    ) : (
      <AssignmentCommentTile key={comment.id} comment={comment} />
    ),
  );
}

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
