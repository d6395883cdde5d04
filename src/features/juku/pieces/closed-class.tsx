import { Note } from '../../../core/design/components/note';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { classControllerProvider } from '../data/readings';

/** Nobody writes in a class that has closed. */
export const useIsClosed = (classId: string): boolean =>
  useWatch(
    classControllerProvider(classId),
    ({ known }) => known !== null && known.value.classroom.status !== 'active',
  );

/** Where one could write, on the pages below that of the class, which says it at its head. */
export function ClosedClassNote() {
  const t = useText();
  return (
    <Note tone="muted">
      {t(
        'This class is closed. You can still read what was written.',
        'Kelas ini sudah ditutup. Yang pernah ditulis masih bisa dibaca.',
      )}
    </Note>
  );
}
