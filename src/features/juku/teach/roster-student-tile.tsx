import { Pill } from '../../../core/design/components/badges';
import { IconButton } from '../../../core/design/components/button';
import { backHandIcon, personRemoveIcon } from '../../../core/design/icons/catalogue';
import { useAsk } from '../../../core/design/overlay/ask';
import { useIsBusy } from '../../../core/design/overlay/command';
import { to } from '../../../core/places';
import { useRouter } from '../../../core/router/context';
import { useScope } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { isSettled } from '../data/assignment';
import type { ClassMember } from '../data/classroom';
import type { RosterRow } from '../data/students';
import { MemberTile } from '../pieces/member-tile';
import { removeCommand, removeMember } from './roster-commands';

import styles from './teach.module.css';

/** How one student is getting on; leads to all that there is to see of them. */
export function RosterStudentTile({
  classId,
  row: { member, cells, srsDue, needsAttention },
  total,
}: {
  classId: string;
  row: RosterRow;
  /** How many tasks the class has. */
  total: number;
}) {
  const t = useText();
  const router = useRouter();
  const waiting = cells.filter(({ submission }) => submission.awaitsFeedback).length;
  const done = cells.filter(({ submission }) => isSettled(submission)).length;
  return (
    <MemberTile
      member={member}
      subtitle={
        <span className={styles.standing}>
          <span>{t(`${done} / ${total} done`, `${done} / ${total} selesai`)}</span>
          <span>{`${srsDue} SRS`}</span>
          {waiting > 0 && (
            <Pill>{t(`${waiting} awaiting feedback`, `${waiting} menunggu feedback`)}</Pill>
          )}
          {needsAttention && (
            <Pill tone="warn" icon={backHandIcon}>
              {t('Needs attention', 'Perlu perhatian')}
            </Pill>
          )}
        </span>
      }
      trailing={<RemoveMemberButton classId={classId} member={member} />}
      onTap={() =>
        router.go(to('/juku/:classId/students/:userId', { classId, userId: member.userId }))
      }
    />
  );
}

function RemoveMemberButton({ classId, member }: { classId: string; member: ClassMember }) {
  const t = useText();
  const ask = useAsk();
  const scope = useScope();
  const { displayName: name } = member;
  const remove = async () => {
    const isSure = await ask({
      title: t('Remove this member?', 'Keluarkan anggota ini?'),
      body: t(
        `${name} loses access to the class and you lose sight of their progress. Their own learning is not affected.`,
        `${name} kehilangan akses ke kelas dan kamu tidak bisa lagi melihat progresnya. Progres belajarnya sendiri tidak terpengaruh.`,
      ),
      yes: t('Remove', 'Keluarkan'),
      dangerous: true,
    });
    if (isSure) await removeMember(scope, classId, member);
  };
  return (
    <IconButton
      icon={personRemoveIcon}
      size={20}
      label={t(`Remove ${name}`, `Keluarkan ${name}`)}
      disabled={useIsBusy(removeCommand(member))}
      onTap={() => void remove()}
    />
  );
}
