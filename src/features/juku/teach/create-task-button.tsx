import { FloatingButton } from '../../../core/design/components/floating-button';
import { addTaskIcon } from '../../../core/design/icons/catalogue';
import { useOverlays } from '../../../core/design/overlay/overlays';
import { loadPart } from '../../../core/platform/load-part';
import { useRouter } from '../../../core/router/context';
import { useText } from '../../../core/text/language';
import { classPlace } from '../data/class-place';

import styles from './teach.module.css';

export function CreateTaskButton({ classId }: { classId: string }) {
  const t = useText();
  const router = useRouter();
  const overlays = useOverlays();
  const label = t('Create task', 'Buat tugas');
  const create = async () => {
    const part = await loadPart(() => import('./create-task-sheet'));
    if (!part) return;
    const isCreated = await overlays.sheet<true>(
      label,
      (close) => <part.CreateTaskSheet classId={classId} close={close} />,
      { staysOpen: true },
    );
    if (isCreated) router.go(classPlace(classId));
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
