import { FloatingButton } from '../../../core/design/components/floating-button';
import { addTaskIcon } from '../../../core/design/icons/catalogue';
import { useOverlays } from '../../../core/design/overlay/overlays';
import { loadPart } from '../../../core/platform/load-part';
import { useScope } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { classAssignmentsProvider } from '../data/readings';

import styles from './teach.module.css';

export function CreateTaskButton({ classId }: { classId: string }) {
  const t = useText();
  const scope = useScope();
  const overlays = useOverlays();
  const label = t('Create task', 'Buat tugas');
  const create = async () => {
    const part = await loadPart(() => import('./create-task-sheet'));
    if (!part) return;
    const isCreated = await overlays.sheet<boolean>(
      label,
      (close) => <part.CreateTaskSheet classId={classId} close={close} />,
      { staysOpen: true },
    );
    if (isCreated) await scope.control(classAssignmentsProvider(classId)).refresh();
  };
  return (
    <>
      <div className={styles.room} />
      <FloatingButton icon={addTaskIcon} onTap={() => void create()}>
        {label}
      </FloatingButton>
    </>
  );
}
