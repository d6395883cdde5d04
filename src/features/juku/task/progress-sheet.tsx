import { useState } from 'react';

import { Button } from '../../../core/design/components/button';
import { SurfaceCard } from '../../../core/design/components/card';
import { MixedText } from '../../../core/design/components/mixed-text';
import { RuledText } from '../../../core/design/components/ruled-text';
import { refreshIcon } from '../../../core/design/icons/catalogue';
import { useIsBusy } from '../../../core/design/overlay/command';
import { useScope } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { isSettled, type AssignmentSubmission } from '../data/assignment';
import { useIsClosed } from '../pieces/closed-class';
import { Hanamaru } from '../pieces/hanamaru';
import { AssignmentTargetProgress, SubmissionStateChip } from '../pieces/submission';
import { checkCommand, checkProgress, type TaskPlace } from './task-commands';

import styles from './task.module.css';

/** How far the learner is, with the Sensei's words on the lines of the same sheet. */
export function ProgressSheet({
  place,
  submission,
}: {
  place: TaskPlace;
  submission: AssignmentSubmission;
}) {
  const t = useText();
  const isDone = isSettled(submission);
  const [wasDone] = useState(isDone);
  const isClosed = useIsClosed(place.classId);
  const { teacherFeedback } = submission;
  return (
    <SurfaceCard>
      <section className={styles.progress}>
        <header>
          <h2>{t('Your progress', 'Progresmu')}</h2>
          <SubmissionStateChip submission={submission} />
        </header>
        <AssignmentTargetProgress submission={submission} />
        {teacherFeedback && (
          <div className={styles.feedback}>
            <h3>{t('From your Sensei', 'Dari Sensei')}</h3>
            <RuledText lines={2}>
              <MixedText text={teacherFeedback} />
            </RuledText>
          </div>
        )}
        {/* As high as the button whose place the flower takes. It reaches over the lines, not the figures. */}
        {(isDone || !isClosed) && (
          <div className={styles.end}>
            {isDone ? (
              <Hanamaru
                size={teacherFeedback ? 84 : 60}
                drawn={!wasDone}
                label={t('A flower for finished work', 'Bunga untuk tugas yang selesai')}
              />
            ) : (
              <CheckProgressButton place={place} />
            )}
          </div>
        )}
      </section>
    </SurfaceCard>
  );
}

function CheckProgressButton({ place }: { place: TaskPlace }) {
  const t = useText();
  const scope = useScope();
  const isBusy = useIsBusy(checkCommand(place));
  return (
    <Button wide icon={refreshIcon} busy={isBusy} onTap={() => void checkProgress(scope, place)}>
      {isBusy ? t('Checking', 'Mengecek') : t('Check progress', 'Cek progres')}
    </Button>
  );
}
