import type { ReactNode } from 'react';

import { Pill } from '../../../core/design/components/badges';
import { PersonRow } from '../../../core/design/components/person-row';
import { both, useText, type Both } from '../../../core/text/language';
import type { ClassMember, ClassMemberRole } from '../data/classroom';

import styles from './pieces.module.css';

/** Somebody of the class, with what they are there. */
export const MemberTile = ({
  member,
  subtitle,
  trailing,
  onTap,
}: {
  member: ClassMember;
  subtitle?: ReactNode;
  trailing?: ReactNode;
  onTap?: () => void;
}) => (
  <div className={styles.member}>
    <PersonRow
      person={member}
      badge={<RoleBadge role={member.role} />}
      subtitle={subtitle}
      trailing={trailing}
      {...(onTap && { onTap })}
    />
  </div>
);

const roleNames: Readonly<Partial<Record<ClassMemberRole, Both>>> = {
  owner: both('Head Sensei', 'Sensei utama'),
  coTeacher: both('Co-Sensei', 'Sensei pendamping'),
  assistant: both('Assistant', 'Asisten'),
};

function RoleBadge({ role }: { role: ClassMemberRole }) {
  const t = useText();
  const name = roleNames[role];
  return name && <Pill>{t(name)}</Pill>;
}
