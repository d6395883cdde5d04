import { storedReads } from '../../../core/data/stored-read';
import { ActionMenu } from '../../../core/design/components/action-menu';
import { flagIcon, logoutIcon } from '../../../core/design/icons/catalogue';
import { useAsk } from '../../../core/design/overlay/ask';
import { runCommand, tryAgainText } from '../../../core/design/overlay/command';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useStillInFront } from '../../../core/router/page-in-front';
import { useScope } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { classPath } from '../data/class-path';
import { isClassStaff, type Classroom } from '../data/classroom';
import { leaveClass } from '../data/leaving';
import { useClassReport } from '../report/use-class-report';

/** What can be done about the class as a whole. Its owner cannot leave it. */
export function ClassMenu({ classroom }: { classroom: Classroom }) {
  const t = useText();
  const leave = useLeaving(classroom);
  const report = useClassReport(classroom.id);
  if (classroom.myRole === 'owner') return null;
  return (
    <ActionMenu
      label={t('More for this class', 'Pilihan lain untuk kelas ini')}
      actions={[
        ...(isClassStaff(classroom.myRole)
          ? []
          : [
              {
                label: t('Report class', 'Laporkan kelas'),
                icon: flagIcon,
                onTap: () => report({ kind: 'class', name: classroom.name }),
              },
            ]),
        {
          label: t('Leave this class', 'Keluar dari kelas ini'),
          icon: logoutIcon,
          dangerous: true,
          onTap: () => void leave(),
        },
      ]}
    />
  );
}

function useLeaving({ id, name }: Classroom): () => Promise<void> {
  const t = useText();
  const ask = useAsk();
  const scope = useScope();
  const router = useRouter();
  const isStillHere = useStillInFront();
  return async () => {
    const isSure = await ask({
      title: t(`Leave ${name}?`, `Keluar dari ${name}?`),
      body: t(
        "Your XP, streak, cards and lesson progress stay on your account. Once you leave, this class's Sensei can't see them anymore.",
        'XP, streak, kartu, dan progres pelajaranmu tetap di akunmu. Setelah kamu keluar, Sensei kelas ini tidak bisa melihatnya lagi.',
      ),
      yes: t('Leave this class', 'Keluar dari kelas ini'),
      dangerous: true,
    });
    if (!isSure) return;
    const answer = await runCommand(scope, `juku:leave:${id}`, {
      send: () => leaveClass(scope, id),
      failed: tryAgainText,
    });
    if (answer?.is !== 'Ok') return;
    if (isStillHere()) router.go(to('/juku'));
    // What this device has kept of the class is not the learner's to read any more.
    void scope.read(storedReads).forget(classPath(id));
  };
}
