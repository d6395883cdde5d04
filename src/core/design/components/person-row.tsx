import { useState, type ReactNode } from 'react';

import { classes } from './classes';
import { Pressable } from './pressable';

import styles from './person-row.module.css';

interface PersonSummary {
  readonly displayName: string;
  readonly avatarUrl: string | null;
}

const initialsOf = ({ displayName }: Pick<PersonSummary, 'displayName'>): string =>
  Array.from(displayName)[0]?.toUpperCase() ?? '?';

/** One learner in a list of people. */
export function PersonRow({
  person,
  badge,
  subtitle,
  trailing,
  onTap,
}: {
  person: PersonSummary;
  /** What they are among the others. */
  badge?: ReactNode;
  subtitle?: ReactNode;
  trailing?: ReactNode;
  onTap?: () => void;
}) {
  const who = (
    <>
      <PersonAvatar person={person} />
      <span className={styles.text}>
        <span className={styles.title}>
          <span className={styles.name}>{person.displayName}</span>
          {badge}
        </span>
        {subtitle && <span className={styles.subtitle}>{subtitle}</span>}
      </span>
    </>
  );
  // The action stands beside the button and not inside of it: a button holds no other.
  return (
    <fieldset className={styles.row} aria-label={person.displayName}>
      {onTap ? (
        <Pressable aria-label={person.displayName} className={styles.who} onTap={onTap}>
          {who}
        </Pressable>
      ) : (
        <div className={styles.who}>{who}</div>
      )}
      {trailing}
    </fieldset>
  );
}

/** The picture of a person, or the initials where there is none, in a colour that stays theirs. */
export function PersonAvatar({ person, size = 44 }: { person: PersonSummary; size?: number }) {
  const [failed, setFailed] = useState<string | null>(null);
  const { avatarUrl } = person;
  return (
    <span
      className={classes(styles.avatar, styles[toneOf(person)])}
      style={{ width: size, height: size, fontSize: size * 0.41 }}
      aria-hidden="true"
    >
      {avatarUrl && avatarUrl !== failed ? (
        <img src={avatarUrl} alt="" loading="lazy" onError={() => setFailed(avatarUrl)} />
      ) : (
        initialsOf(person)
      )}
    </span>
  );
}

const tones = ['base', 'accent', 'spark'] as const;
const toneOf = ({ displayName }: PersonSummary) =>
  tones[Array.from(displayName).reduce((sum, one) => sum + (one.codePointAt(0) ?? 0), 0) % 3] ??
  'base';

export const PersonActionChip = ({ label, onTap }: { label: string; onTap: () => void }) => (
  <Pressable className={classes(styles.note, styles.chip)} onTap={onTap}>
    {label}
  </Pressable>
);

/** How things stand with a person, where there is nothing to do. */
export const PersonNote = ({ text }: { text: string }) => (
  <span className={styles.note}>{text}</span>
);
