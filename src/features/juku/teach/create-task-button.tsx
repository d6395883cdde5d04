import { FloatingButton } from '../../../core/design/components/floating-button';
import { addTaskIcon } from '../../../core/design/icons/catalogue';
import { useOverlays } from '../../../core/design/overlay/overlays';
import { loadPart } from '../../../core/platform/load-part';
import { useText } from '../../../core/text/language';

import styles from './teach.module.css';

export function CreateTaskButton({ classId }: { classId: string }) {
  const t = useText();
  const overlays = useOverlays();
  const label = t('Create task', 'Buat tugas');
  const create = async () => {
    const part = await loadPart(() => import('./create-task-sheet'));
    if (!part) return;
    await overlays.sheet(
      label,
      (close) => <part.CreateTaskSheet classId={classId} close={close} />,
      { staysOpen: true },
    );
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
