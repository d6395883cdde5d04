/*
 * Provides the sheet where a learner can ask for a guided tour to be shown, whether or not it was
 * seen before. Two shared states drive each row: the ledger says which tours were seen, and
 * `wantedTours` collects those asked for. A tap updates these states and starts no tour itself;
 * the row then swaps its button for a line saying when the tour will appear.
 */
import { Button } from '../../../core/design/components/button';
import { checkCircleIcon, radioButtonUncheckedIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useOverlays } from '../../../core/design/overlay/overlays';
import { SheetContent } from '../../../core/design/overlay/sheet-content';
import { useNotifier } from '../../../core/state/react';
import { both, useText, type Both } from '../../../core/text/language';
import type { TourId } from '../../../core/tours/tour-catalogue';
import { tourLedgerProvider } from '../../../core/tours/tour-ledger';
import { useTourComes, wantedTours } from '../../../core/tours/wanted-tours';

import styles from './guided-tours-sheet.module.css';

/**
 * The `Record` over `TourId` makes the compiler demand a label for each tour, so a new id cannot
 * be left out of the sheet unnoticed.
 */
const tourLabels: Readonly<Record<TourId, Both>> = {
  welcome: both('Home', 'Beranda'),
  'help-home': both('Help & guide', 'Bantuan & panduan'),
  flashcard: both('Flashcards', 'Flashcard'),
  learn: both('Learn', 'Belajar'),
  play: both('Play', 'Bermain'),
};

/**
 * Object keys like these keep the order they were written in, so the labels above also set the
 * order of the rows. The cast is needed because `Object.keys` is typed as plain strings.
 */
export const guidedTourIds = Object.keys(tourLabels) as readonly TourId[];

export function useGuidedToursSheet(): () => Promise<unknown> {
  const t = useText();
  const overlays = useOverlays();
  return () => overlays.sheet(t('Guided tours', 'Tur terpandu'), () => <GuidedToursSheet />);
}

function GuidedToursSheet() {
  const t = useText();
  const [seen, ledger] = useNotifier(tourLedgerProvider);
  const [, wanted] = useNotifier(wantedTours);
  return (
    <SheetContent title={t('Guided tours', 'Tur terpandu')}>
      <p className={styles.about}>
        {t("Bring back a tour you've already seen.", 'Ulangi tur yang sudah pernah kamu lihat.')}
      </p>
      <ul className={styles.tours}>
        {guidedTourIds.map((id) => (
          <GuidedTourRow
            key={id}
            title={t(tourLabels[id])}
            seen={seen.has(id)}
            id={id}
            onAsk={() => {
              // The request is recorded first, then completion is cleared just for a tour that was
              // seen. The reset is not awaited, so the tap handler returns without waiting for it.
              wanted.add(id);
              if (seen.has(id)) void ledger.resetTourCompletion(id);
            }}
          />
        ))}
      </ul>
    </SheetContent>
  );
}

function GuidedTourRow({
  id,
  title,
  seen,
  onAsk,
}: {
  id: TourId;
  title: string;
  seen: boolean;
  onAsk: () => void;
}) {
  const t = useText();
  // While this is true, text replaces the button, so the same tour cannot be asked for twice from
  // here.
  const comes = useTourComes(id);
  const ask = seen ? t('Show again', 'Tampilkan lagi') : t('Show', 'Tampilkan');
  return (
    <li className={styles.tour} data-seen={seen}>
      <Icon of={seen ? checkCircleIcon : radioButtonUncheckedIcon} size={20} />
      <span className={styles.texts}>
        <strong>{title}</strong>
        <span>{seen ? t('Seen', 'Sudah dilihat') : t('Not seen yet', 'Belum dilihat')}</span>
      </span>
      {comes ? (
        <span className={styles.coming}>
          {t('Shows next time you open that page', 'Muncul lagi saat kamu membuka halamannya')}
        </span>
      ) : (
        <Button look="plain" onTap={onAsk} aria-label={`${ask}: ${title}`}>
          {ask}
        </Button>
      )}
    </li>
  );
}
