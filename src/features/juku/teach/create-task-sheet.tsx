import { Button } from '../../../core/design/components/button';
import { TextArea } from '../../../core/design/components/text-area';
import { TextField } from '../../../core/design/components/text-field';
import { runCommand, useIsBusy } from '../../../core/design/overlay/command';
import type { Close } from '../../../core/design/overlay/overlays';
import { SheetContent } from '../../../core/design/overlay/sheet-content';
import { JlptLevel } from '../../../core/models/jlpt-level';
import { clockProvider } from '../../../core/platform/clock';
import { useNotifier, useScope } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import { jukuRepositoryProvider } from '../data/juku-repository';
import { classAssignmentsProvider } from '../data/readings';
import { targetKinds } from '../data/target-kinds';
import { DueDateRow } from './due-date-row';
import { buildAssignmentBody, taskDraft, withoutPastDate, type NewTask } from './new-task';
import { refusedInClass } from './refused-in-class';
import { TargetChoice } from './target-choice';

import styles from './teach.module.css';

const command = (classId: string) => `juku:task:${classId}`;

/** A Sensei gives the class something to do. Closes with true when it is there. */
export function CreateTaskSheet({ classId, close }: { classId: string; close: Close<true> }) {
  const t = useText();
  const [kept, draft] = useNotifier(taskDraft(classId));
  const task = withoutPastDate(kept, useScope().read(clockProvider).now());
  const change = (changes: Partial<NewTask>) => draft.write(changes);
  const submitCreateTask = useSending(classId, close);
  const isBusy = useIsBusy(command(classId));
  const hasShortTitle = task.title.trim().length === 1;
  return (
    <SheetContent
      title={t('Create task', 'Buat tugas')}
      onClose={() => close()}
      footer={
        <>
          <Preview task={task} />
          <Button
            wide
            busy={isBusy}
            disabled={!buildAssignmentBody(task)}
            onTap={() => void submitCreateTask(task)}
          >
            {isBusy ? t('Saving...', 'Menyimpan...') : t('Create task', 'Buat tugas')}
          </Button>
        </>
      }
    >
      <div className={styles.form}>
        <div className={styles.title}>
          <TextField
            label={t('Title', 'Judul')}
            placeholder={t('e.g. Master 20 N5 words', 'mis. Kuasai 20 kata N5')}
            maxLength={120}
            value={task.title}
            error={
              hasShortTitle
                ? t('The title needs at least 2 characters.', 'Judul tugas minimal 2 karakter.')
                : undefined
            }
            onChange={(title) => change({ title })}
          />
        </div>
        <TargetChoice task={task} onChange={change} />
        <TextArea
          label={t('Instructions (optional)', 'Instruksi (opsional)')}
          rows={2}
          maxLength={4000}
          value={task.instructions}
          onChange={(instructions) => change({ instructions })}
        />
        <DueDateRow dueAt={task.dueAt} onChange={(dueAt) => change({ dueAt })} />
      </div>
    </SheetContent>
  );
}

function useSending(classId: string, close: Close<true>): (task: NewTask) => Promise<void> {
  const scope = useScope();
  return async (task) => {
    const sent = scope.control(taskDraft(classId)).seal();
    const body = { ...buildAssignmentBody(task), clientMutationId: sent.id };
    const answer = await runCommand(scope, command(classId), {
      send: () => scope.read(jukuRepositoryProvider).createAssignment(classId, body),
      done: both('Task created', 'Tugas dibuat'),
      failed: (failure) => refusedInClass(failure) ?? notCreated,
    });
    if (answer?.is !== 'Ok') return;
    scope.control(taskDraft(classId)).clear(sent);
    // Here, as the sheet may have been closed while the task was on its way.
    void scope.control(classAssignmentsProvider(classId)).refresh();
    close(true);
  };
}

const notCreated = both(
  "The task wasn't created, so try again in a moment",
  'Tugas belum dibuat, coba beberapa saat lagi',
);

function Preview({ task: { kind, threshold, level } }: { task: NewTask }) {
  const t = useText();
  const target = targetKinds.get(kind);
  if (!target) return null;
  return (
    <p className={styles.preview}>
      <span>{t('What your students will see', 'Yang dilihat murid')}</span>
      {`${t(target.label)}: `}
      <strong>
        {`${threshold} ${t(target.unit(threshold))}${level ? ` (${JlptLevel.wire[level]})` : ''}`}
      </strong>
    </p>
  );
}
