import { List } from '../../../core/design/components/card';
import { EmptyStateView } from '../../../core/design/components/states';
import { groupsIcon } from '../../../core/design/icons/catalogue';
import { useText } from '../../../core/text/language';
import type { ClassDetail } from '../data/classroom';
import { MemberTile } from '../pieces/member-tile';

/** Everybody in the class, for its students. */
export function ClassMembersTab({ detail: { classroom, members } }: { detail: ClassDetail }) {
  const t = useText();
  if (members.length === 0) {
    return (
      <EmptyStateView
        icon={groupsIcon}
        title={t('No students yet', 'Belum ada murid')}
        body={t(
          `Share the code ${classroom.code} with your students. They enter it on the Juku page to join.`,
          `Bagikan kode ${classroom.code} ke murid. Mereka memasukkannya di halaman Juku untuk bergabung.`,
        )}
      />
    );
  }
  return (
    <List long>
      {members.map((member) => (
        <MemberTile
          key={member.userId}
          member={member}
          subtitle={member.username !== null && `@${member.username}`}
        />
      ))}
    </List>
  );
}
