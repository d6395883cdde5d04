/*
 * Shows the network as a map that can be moved and zoomed, or a hint to use the list when there is
 * no network. The box is measured first, since the opening view depends on its size. Only then is
 * the map mounted, with a controller that holds its place from there on.
 */
import { useState } from 'react';

import { useBoxSize } from '../../../core/design/painters/box-size';
import type { Size } from '../../../core/design/painters/painter';
import { PanZoomController } from '../../../core/design/viewport/pan-zoom-controller';
import { PanZoomViewport } from '../../../core/design/viewport/pan-zoom-viewport';
import { useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { conquestController } from '../conquest-controller';
import type { ConquestRoad } from '../data/conquest-overview';
import type { ConquestNetwork } from '../network/conquest-network';
import { ConquestMap } from './conquest-map';
import { openingView } from './map-view';

import styles from './map.module.css';

interface MapPaneProps {
  readonly network: ConquestNetwork | null;
  readonly road: ConquestRoad;
  readonly onOpenStation: (id: string) => void;
}

export function ConquestMapPane({ network, ...props }: MapPaneProps) {
  const t = useText();
  // Stays above the early return, because hooks have to run in the same order on every draw.
  const [box, size] = useBoxSize<HTMLDivElement>();
  if (!network) {
    return (
      <p className={styles.missing}>
        {t(
          'This version of the app has no map for this line. Use the station list to ride it.',
          'Peta jalur ini belum ada di versi aplikasi ini. Pakai daftar stasiun untuk menaikinya.',
        )}
      </p>
    );
  }
  // Once the phone is turned it opens anew, around the next stop.
  const shape = size.width > size.height ? 'wide' : 'tall';
  // Until the box is measured its width is 0 and no map is drawn. From 400 by 690 to 690 by 400
  // the key changes and the map is mounted anew. A smaller change within one shape keeps the place
  // the learner moved to.
  return (
    <div ref={box} className={styles.pane}>
      {size.width > 0 && <MovableMap key={shape} {...props} network={network} viewport={size} />}
    </div>
  );
}

function MovableMap({
  viewport,
  ...props
}: MapPaneProps & { network: ConquestNetwork; viewport: Size }) {
  const { network, road } = props;
  const highlightedStationId = useWatch(conquestController, ({ highlightedStationId: id }) => id);
  // The opening view is worked out once, on mounting. A later size or next stop does not move the
  // map, and another network needs a new mount, which the key on the road brings about.
  const [controller] = useState(
    () => new PanZoomController(openingView(network, viewport, road.nextStationId)),
  );
  return (
    <PanZoomViewport controller={controller} contentSize={sizeOf(network)}>
      <ConquestMap {...props} controller={controller} highlightedStationId={highlightedStationId} />
    </PanZoomViewport>
  );
}

const sizeOf = ({ bounds: { width, height } }: ConquestNetwork): Size => ({ width, height });
