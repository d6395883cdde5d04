/*
 * Draws one class as a card that opens it, for the student who attends or the Sensei who teaches.
 * The view decides which count goes on the badge and, with that count, which tab a tap leads to.
 * The status decides between the curtain and a plain title with a note.
 */
import { Card } from '../../../core/design/components/card';
import { NorenBanner } from '../../../core/design/components/noren-banner';
import { useRouter } from '../../../core/router/context';
import { both, useText, type Both } from '../../../core/text/language';
import { classPlace } from '../data/class-place';
import type { ClassStatus } from '../data/classroom';
import type { JukuClassEntry } from '../data/overview';
import { ClassEnergyBar } from '../pieces/class-energy-bar';

import styles from './entry.module.css';

const notNow = both(
  "Juku isn't available right now. Try again later.",
  'Juku sedang tidak tersedia. Coba lagi nanti.',
);
/**
 * Null marks an open class. The record type demands an entry for every status, so a new one cannot
 * be forgotten; an unknown status counts as closed.
 */
const closedNotes: Readonly<Record<ClassStatus, Both | null>> = {
  active: null,
  archived: both('Class archived', 'Kelas diarsipkan'),
  suspended: notNow,
  unknown: notNow,
};

/** A class is a small house with its curtain at the door; one that is closed has taken it in. */
export function JukuClassCard({
  entry,
  studentView = false,
}: {
  entry: JukuClassEntry;
  studentView?: boolean;
}) {
  const t = useText();
  const router = useRouter();
  const { classroom, pendingAssignments, openSubmissions } = entry;
  const { id, name, status, studentCount } = classroom;
  const count = studentView ? pendingAssignments : (openSubmissions ?? 0);
  // The comparison yields false at zero, which React leaves out; a bare `count &&` would print the
  // 0.
  const badge = count > 0 && <CountBadge count={count} />;
  // A Sensei with 3 open submissions lands on 'overview'; with none, or as a student, the tap
  // leads to 'tasks'.
  const waitsForSensei = !studentView && count > 0;
  const closed = closedNotes[status];
  return (
    <Card onTap={() => router.go(classPlace(id, waitsForSensei ? 'overview' : 'tasks'))}>
      <span className={styles.card}>
        {closed ? (
          <span className={styles.closed}>
            <h2>{name}</h2>
            {badge}
          </span>
        ) : (
          <NorenBanner title={name} tone={studentView ? 'accent' : 'base'} trailing={badge} />
        )}
        <span className={styles.muted}>
          {t(`${studentCount} enrolled`, `${studentCount} murid`)}
        </span>
        {closed && <span className={styles.closedNote}>{t(closed)}</span>}
        <ClassEnergyBar classroom={classroom} />
      </span>
    </Card>
  );
}

const CountBadge = ({ count }: { count: number }) => <span className={styles.count}>{count}</span>;
