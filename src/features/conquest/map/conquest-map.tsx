/*
 * Draws one network as an SVG in map pixels, with the road's progress laid over it. Road and
 * network are joined by station id and line code: marks colour the dots and names, and
 * lineProgress decides how much of each line is drawn as cleared. Zooming stays outside React,
 * since the controller's scale is written straight to the opacity of the name group. Clicks are
 * caught once on the whole SVG, turned back into map pixels and matched to the nearest playable
 * station.
 */
import { useLayoutEffect, useRef, type MouseEvent } from 'react';

import { usePrefersReducedMotion } from '../../../core/design/motion/motion';
import { useTheme } from '../../../core/design/theme/theme-scope';
import type { PanZoomController } from '../../../core/design/viewport/pan-zoom-controller';
import { useText } from '../../../core/text/language';
import type { ConquestRoad } from '../data/conquest-overview';
import { markOf } from '../data/roads';
import { cellSize, type ConquestNetwork } from '../network/conquest-network';
import { polylinePrefix, roundedPolylinePath } from '../network/polyline';
import { lineProgress, stationAt } from './map-view';
import { railColor, stationColor } from './rail-color';
import { StationDot, StationName } from './station-art';

import styles from './map.module.css';

interface ConquestMapProps {
  readonly network: ConquestNetwork;
  readonly road: ConquestRoad;
  readonly highlightedStationId: string | null;
  readonly controller: PanZoomController;
  readonly onOpenStation: (id: string) => void;
}

/** The railway map of one network, with the learner's progress on it. */
export function ConquestMap(props: ConquestMapProps) {
  const { network, road, highlightedStationId, controller, onOpenStation } = props;
  const t = useText();
  const theme = useTheme();
  const names = useRef<SVGGElement>(null);
  const { title, bounds, stations } = network;
  // A station that the road does not mention counts as shut, so scenery needs no entry there.
  const marks = new Map(road.stations.map(({ stationId, status }) => [stationId, markOf[status]]));
  const markAt = (id: string) => marks.get(id) ?? 'shut';

  // Runs before the browser paints, so names do not flash at full opacity on a map that opens
  // small. The fade sets a style rather than state, so a zoom causes no render here. At scale 0.85
  // the opacity is 0.5. What subscribe returns is handed to React as the cleanup, which runs when
  // the controller changes or the map goes.
  useLayoutEffect(() => {
    const fade = () =>
      names.current?.style.setProperty('opacity', `${nameOpacity(controller.view.scale)}`);
    fade();
    return controller.subscribe(fade);
  }, [controller]);

  // The measured box already includes zoom and pan, so the controller need not be asked. If bounds
  // are 400 wide and the box measures 800, scale is 2, and a click 100 pixels from the left edge
  // lies 50 map pixels from bounds.left. The width gives the scale for both axes, which holds
  // while the box keeps the proportions of bounds. A click out of reach of a playable station
  // opens nothing.
  const press = ({ currentTarget, clientX, clientY }: MouseEvent<Element>) => {
    const box = currentTarget.getBoundingClientRect();
    const scale = box.width / bounds.width;
    const x = (clientX - box.left) / scale + bounds.left;
    const y = (clientY - box.top) / scale + bounds.top;
    const id = stationAt(network, { x, y });
    if (id !== null) onOpenStation(id);
  };
  // SVG paints in document order: landmarks lie lowest, then lines, then dots, and names on top.
  return (
    // oxlint-disable-next-line jsx-a11y/click-events-have-key-events, jsx-a11y/no-noninteractive-element-interactions -- keys reach the stations in their list
    <svg
      data-pressable
      role="img"
      aria-label={t(
        `${title} rail map, also in the station list`,
        `Peta jalur ${title}, juga ada di daftar stasiun`,
      )}
      className={styles.map}
      viewBox={`${bounds.left} ${bounds.top} ${bounds.width} ${bounds.height}`}
      onClick={press}
    >
      <Landmarks network={network} />
      <Lines network={network} road={road} />
      {Array.from(stations.values(), (station) => (
        <StationDot
          key={station.id}
          station={station}
          mark={markAt(station.id)}
          color={stationColor(network, station, theme)}
          isNext={station.id === road.nextStationId}
          isHighlighted={station.id === highlightedStationId}
        />
      ))}
      <g ref={names} lang="ja">
        {Array.from(stations.values(), (station) => (
          <StationName key={station.id} station={station} mark={markAt(station.id)} />
        ))}
      </g>
    </svg>
  );
}

/** Names come while the map grows from 0.8 to 0.9 of its size. */
const nameOpacity = (scale: number) => Math.min(Math.max((scale - 0.8) / 0.1, 0), 1);

/**
 * Position counts grid cells while the path is in map pixels, so only the position is multiplied:
 * [3, 2] moves the shape by 78 and 52. landmarkOutline reckons the same way, and both must agree
 * for names to keep clear of what is drawn.
 */
const Landmarks = ({ network }: { network: ConquestNetwork }) => (
  <g className={styles.landmarks}>
    {network.landmarks.map(({ id, position: [x, y], path }) => (
      <path key={id} d={path ?? ''} transform={`translate(${x * cellSize} ${y * cellSize})`} />
    ))}
  </g>
);

function Lines({ network, road }: { network: ConquestNetwork; road: ConquestRoad }) {
  const theme = useTheme();
  const isReduced = usePrefersReducedMotion();
  const { lines, transfers, stations } = network;
  const progress = lineProgress(network, road);
  // Each line is prepared once, because its strokes and its train are painted in separate passes.
  // The train follows the cleared path, so it rides only as far as the learner has come. It is
  // left out with reduced motion, or where the cleared part is too short to ride.
  const drawn = lines.map(({ code, rail, playable, closed, points }) => {
    // Scenery stays at 0. With fractions 0, 0.25, 0.5 and 1 and the third station the last one
    // cleared, share is 0.5, even if an earlier station is still open.
    const share = playable ? (progress.get(code) ?? 0) : 0;
    return {
      code,
      playable,
      color: railColor(rail, theme),
      whole: roundedPolylinePath(points, closed),
      cleared: roundedPolylinePath(polylinePrefix(points, share)),
      hasTrain: share > 0.02 && !isReduced,
    };
  });
  // Transfers come after all lines, and trains after both, so that neither is hidden under the
  // track of another line.
  return (
    <g className={styles.lines}>
      {drawn.map(({ code, playable, color, whole, cleared }) => (
        <g key={code} stroke={color}>
          <path d={whole} className={playable ? styles.ahead : styles.scenery} />
          {cleared && <path d={cleared} />}
        </g>
      ))}
      {transfers.map(([a, b]) => {
        const [from, to] = [stations.get(a)?.position, stations.get(b)?.position];
        // compileNetwork refuses transfers with unknown ends; this check also satisfies the type
        // of Map.get.
        if (!from || !to) return null;
        const ends = { x1: from.x, y1: from.y, x2: to.x, y2: to.y };
        return <line key={`${a} ${b}`} {...ends} className={styles.transfer} />;
      })}
      {drawn.map(
        ({ code, color, cleared, hasTrain }) =>
          hasTrain && (
            <rect
              key={code}
              {...{ x: -5, y: -2.5, width: 10, height: 5, rx: 2 }}
              className={styles.train}
              stroke={color}
              style={{ offsetPath: `path('${cleared}')` }}
            />
          ),
      )}
    </g>
  );
}
