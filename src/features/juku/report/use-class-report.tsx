import { useOverlays } from '../../../core/design/overlay/overlays';
import { useText } from '../../../core/text/language';
import type { ClassReportTarget } from '../data/juku-repository';
import { ClassReportSheet, classReportTitle } from './class-report-sheet';

/** Opens the report about something in a class. */
export function useClassReport(classId: string): (target: ClassReportTarget) => void {
  const t = useText();
  const overlays = useOverlays();
  return (target) =>
    void overlays.sheet<void>(t(classReportTitle(target)), (close) => (
      <ClassReportSheet classId={classId} target={target} close={close} />
    ));
}
