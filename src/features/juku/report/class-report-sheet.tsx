import type { Close } from '../../../core/design/overlay/overlays';
import { useScope } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import { reasonOption, ReportSheet } from '../../social/report-form';
import { jukuRepositoryProvider, type ClassReportTarget } from '../data/juku-repository';

/** Tells the admins about a class, or about something or somebody in it. */
export function ClassReportSheet({
  classId,
  target,
  close,
}: {
  classId: string;
  target: ClassReportTarget;
  close: Close<void>;
}) {
  const t = useText();
  const juku = useScope().read(jukuRepositoryProvider);
  return (
    <ReportSheet
      subject={subjectOf(classId, target)}
      title={t(classReportTitle(target))}
      about={t(
        "A Velunkora admin reads it. The Sensei and the class aren't told who reported it.",
        'Admin Velunkora yang membacanya. Sensei dan anggota kelas tidak diberi tahu siapa yang melapor.',
      )}
      reasons={reasons}
      longestDetails={1000}
      send={{
        submit: (report) => juku.reportInClassroom(classId, target, report),
        sent: both('Report sent to the admins.', 'Laporan terkirim ke admin.'),
      }}
      close={close}
    />
  );
}

const subjectOf = (classId: string, target: ClassReportTarget) => {
  if (target.kind === 'class') return classId;
  return `${classId} ${target.kind === 'member' ? target.userId : target.id}`;
};

export function classReportTitle(target: ClassReportTarget) {
  if (target.kind === 'announcement') {
    return both('Report this announcement', 'Laporkan pengumuman ini');
  }
  const name = target.kind === 'class' ? target.name : target.displayName;
  return both(`Report ${name}`, `Laporkan ${name}`);
}

const reasons = [
  reasonOption('harassment'),
  reasonOption('spam'),
  {
    reason: 'inappropriate_content',
    label: both('Inappropriate content', 'Isi yang tidak pantas'),
  },
  reasonOption('other'),
];
