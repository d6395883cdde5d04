import { Card } from '../../../core/design/components/card';
import { useText } from '../../../core/text/language';
import type { Classroom } from '../data/classroom';
import { ClassEnergyBar } from './class-energy-bar';

import styles from './pieces.module.css';

/** Stands above every tab of a class. */
export function ClassHeaderCard({ classroom }: { classroom: Classroom }) {
  const t = useText();
  const { status } = classroom;
  return (
    <Card>
      <ClassEnergyBar classroom={classroom} />
      {status !== 'active' && (
        <p className={styles.closed}>
          {status === 'archived'
            ? t(
                'Only an admin can reopen an archived class.',
                'Kelas yang diarsipkan hanya bisa dibuka lagi oleh admin.',
              )
            : t(
                "Juku isn't available right now. Try again later.",
                'Juku sedang tidak tersedia. Coba lagi nanti.',
              )}
        </p>
      )}
    </Card>
  );
}
