import { Button } from '../design/components/button';
import { useHasKeys } from '../design/media-query';
import { MascotView } from '../mascot/mascot-view';
import { useText } from '../text/language';
import { tourControls } from './tour-catalogue';
import type { TourState } from './tour-controller';

import styles from './tour-overlay.module.css';

export interface TourActions {
  readonly next: () => void;
  readonly back: () => void;
  readonly skip: () => void;
}

export function TourStepCard({
  state: { step, index, count },
  place,
  textId,
  next,
  back,
  skip,
}: TourActions & {
  readonly state: TourState;
  readonly place: string;
  readonly textId: string;
}) {
  const t = useText();
  const hasKeys = useHasKeys();
  return (
    <section className={styles.card}>
      <div id={textId} aria-live="polite">
        <p className={styles.count}>{place}</p>
        <h2>{t(step.title)}</h2>
        <p>
          {t(step.body)}
          {hasKeys && step.keys && ` ${t(step.keys)}`}
        </p>
      </div>
      <MascotView character="tsuru" state="teachPoint" size="sm" />
      <footer data-turn={index} className={styles.buttons}>
        <Button look="plain" onTap={skip}>
          {t(tourControls.skip)}
        </Button>
        {index > 0 && (
          <Button look="plain" onTap={back}>
            {t(tourControls.back)}
          </Button>
        )}
        <Button onTap={next}>
          {t(index + 1 === count ? tourControls.done : tourControls.next)}
        </Button>
      </footer>
    </section>
  );
}
