import type { Close } from '../../../core/design/overlay/overlays';
import { useScope } from '../../../core/state/react';
import { both, useText } from '../../../core/text/language';
import { ReportSheet } from '../../social/report-form';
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
        outcome: (failure) => (failure ? notSent : sent),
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
  { reason: 'harassment', label: both('Harassment or threats', 'Pelecehan atau ancaman') },
  { reason: 'spam', label: both('Spam or advertising', 'Spam atau iklan') },
  {
    reason: 'inappropriate_content',
    label: both('Inappropriate content', 'Isi yang tidak pantas'),
  },
  { reason: 'other', label: both('Something else', 'Hal lain') },
];

const sent = both('Report sent to the admins.', 'Laporan terkirim ke admin.');
const notSent = both(
  "The report didn't send and your text is still here",
  'Laporan belum terkirim dan tulisanmu masih di sini',
);
