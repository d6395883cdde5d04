import { Seal } from '../../../core/design/components/seal';
import { useText } from '../../../core/text/language';

import styles from './placement.module.css';

/** A stamp for each match played, and a numbered place for each to come. */
export function PlacementStamps({ played, required }: { played: number; required: number }) {
  const t = useText();
  return (
    <ol className={styles.stamps}>
      {Array.from({ length: required }, (_, index) => index + 1).map((number) =>
        number <= played ? (
          <li key={number} className={styles.stamped} style={{ '--order': number - 1 } as object}>
            <Seal
              filled
              glyph="定"
              size="medium"
              tilt={number % 2 === 1 ? -0.08 : 0.06}
              caption={t(
                `Placement match ${number}, played`,
                `Pertandingan penempatan ${number}, sudah dimainkan`,
              )}
            />
          </li>
        ) : (
          <li key={number} className={styles.open} data-next={number === played + 1}>
            <span aria-hidden="true">{number}</span>
            <span className="visually-hidden">
              {t(
                `Placement match ${number}, still to play`,
                `Pertandingan penempatan ${number}, belum dimainkan`,
              )}
            </span>
          </li>
        ),
      )}
    </ol>
  );
}
