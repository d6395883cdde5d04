import { accountIdOf } from '../../../core/account/account';
import { sessionProvider } from '../../../core/account/session';
import { IconButton } from '../../../core/design/components/button';
import { LongList } from '../../../core/design/components/long-list';
import { EmptyStateView } from '../../../core/design/components/states';
import { flagIcon, groupsIcon } from '../../../core/design/icons/catalogue';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import type { ClassDetail } from '../data/classroom';
import { howToJoin } from '../pieces/how-to-join';
import { MemberTile } from '../pieces/member-tile';
import { useClassReport } from '../report/use-class-report';

/** Everybody in the class, for its students. */
export function ClassMembersTab({ detail: { classroom, members } }: { detail: ClassDetail }) {
  const t = useText();
  const report = useClassReport(classroom.id);
  const ownId = useWatch(sessionProvider, accountIdOf);
  if (members.length === 0) {
    return (
      <EmptyStateView
        icon={groupsIcon}
        title={t('No students yet', 'Belum ada murid')}
        body={t(howToJoin(classroom))}
      />
    );
  }
  return (
    <LongList>
      {members.map((member) => (
        <MemberTile
          key={member.userId}
          member={member}
          subtitle={member.username !== null && `@${member.username}`}
          trailing={
            member.userId !== ownId && (
              <IconButton
                icon={flagIcon}
                size={20}
                label={t(`Report ${member.displayName}`, `Laporkan ${member.displayName}`)}
                onTap={() =>
                  report({
                    kind: 'member',
                    userId: member.userId,
                    displayName: member.displayName,
                  })
                }
              />
            )
          }
        />
      ))}
    </LongList>
  );
}
