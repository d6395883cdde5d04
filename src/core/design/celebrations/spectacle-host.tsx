import { useEffect, useState, type ComponentType } from 'react';

import { loadPart } from '../../platform/load-part';
import { useNotifier } from '../../state/react';
import { PartBoundary } from '../components/broken-part';
import { spectacleProvider } from './spectacle-controller';
import type { SpectacleBudget } from './spectacle-overlay';

/** Stands once, above the whole application. What a celebration needs is loaded for the first one. */
export function SpectacleHost(budget: SpectacleBudget) {
  const [{ current, turn }, spectacles] = useNotifier(spectacleProvider);
  const [Overlay, setOverlay] = useState<ComponentType<SpectacleBudget> | null>(null);
  const isWanted = current !== null;
  useEffect(() => {
    if (!isWanted || Overlay) return;
    void loadPart(() => import('./spectacle-overlay')).then((part) => {
      if (part) setOverlay(() => part.SpectacleOverlay);
      else spectacles.left();
    });
  }, [isWanted, Overlay, spectacles]);
  return (
    <PartBoundary isOptional turn={isWanted && turn} onFault={() => spectacles.left()}>
      {Overlay && <Overlay {...budget} />}
    </PartBoundary>
  );
}
