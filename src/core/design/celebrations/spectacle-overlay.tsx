import { useEffect, useEffectEvent, useMemo, useRef, type RefObject } from 'react';

import { clockProvider } from '../../platform/clock';
import type { Duration } from '../../records/time';
import { useLayer } from '../../router/layers';
import { useNotifier, useWatch } from '../../state/react';
import { useText } from '../../text/language';
import { PartBoundary } from '../components/broken-part';
import { classes } from '../components/classes';
import { celebrateMotion, useMotion } from '../motion/motion';
import { useProgress } from '../motion/progress';
import { PaintedCanvas } from '../painters/canvas';
import { particleBudget } from '../painters/particles';
import { cssColor } from '../theme/color';
import { useTheme } from '../theme/theme-scope';
import { spectacleFigurePainter, type SpectacleFigure } from './figure';
import { ParticleField } from './particle-field';
import { spectacleProvider, type SpectacleRequest } from './spectacle-controller';
import { spectacleTable } from './spectacles';

import styles from './spectacle-overlay.module.css';

export interface SpectacleBudget {
  /** The most particles that the server allows. */
  readonly particleLimit: number;
  /** The share of them that the device bears. */
  readonly particleScale?: number;
}

/** Shows what `spectacleProvider` is asked for, over everything else. */
export function SpectacleOverlay(budget: SpectacleBudget) {
  const [{ current, turn, leaving }, spectacles] = useNotifier(spectacleProvider);
  if (!current) return null;
  return (
    <SpectacleLayer
      key={turn}
      request={current}
      leaving={leaving}
      onDismiss={() => spectacles.dismissSpectacle()}
      onLeft={() => spectacles.left()}
      {...budget}
    />
  );
}

interface LayerProps extends SpectacleBudget {
  readonly request: SpectacleRequest;
  readonly leaving: boolean;
  readonly onDismiss: () => void;
  readonly onLeft: () => void;
}

function SpectacleLayer({ request, leaving, onDismiss, onLeft, ...budget }: LayerProps) {
  const t = useText();
  const layer = useRef<HTMLDivElement>(null);
  const { duration } = useMotion(celebrateMotion);
  const stay = spectacleTable[request.kind].duration + duration;
  const clock = useWatch(clockProvider);
  useLayer('celebration', onDismiss);
  const dismiss = useEffectEvent(onDismiss);
  useEffect(() => clock.after(stay, dismiss), [clock, stay]);
  // The browser's top layer: an open sheet would cover it otherwise.
  useEffect(() => layer.current?.showPopover(), []);
  useFadedAway(layer, leaving, onLeft);
  return (
    <div ref={layer} popover="manual" className={classes(styles.layer, leaving && styles.leaving)}>
      <button
        type="button"
        aria-label={t('Close', 'Tutup')}
        className={classes(styles.ground, spectacleTable[request.kind].scrim && styles.scrim)}
        onClick={onDismiss}
      />
      <PartBoundary>
        <Performance request={request} duration={duration} {...budget} />
      </PartBoundary>
    </div>
  );
}

/** Not by the event at its end: where that is lost, an unseen layer would take every press for ever. */
function useFadedAway(
  layer: RefObject<HTMLElement | null>,
  leaving: boolean,
  onLeft: () => void,
): void {
  const left = useEffectEvent(onLeft);
  useEffect(() => {
    if (!leaving) return;
    let isHere = true;
    const fading = layer.current?.getAnimations() ?? [];
    void Promise.allSettled(fading.map(({ finished }) => finished)).then(() => isHere && left());
    return () => {
      isHere = false;
    };
  }, [layer, leaving]);
}

/** Everything that moves while the figure grows. */
function Performance({
  request: { kind, title, subtitle, figure: Figure },
  duration,
  particleLimit,
  particleScale = 1,
}: SpectacleBudget & { readonly request: SpectacleRequest; readonly duration: Duration }) {
  const t = useText();
  const progress = useProgress(duration);
  const { figure, particles } = spectacleTable[kind];
  // Kept: it need not be rendered again in every picture.
  const guest = useMemo(() => Figure && <Figure />, [Figure]);
  return (
    <>
      <ParticleField
        spec={particles}
        count={particleBudget(particleLimit, particles.count, particleScale)}
        progress={progress}
        still={duration === 0}
      />
      <output className={styles.message}>
        <div className={styles.figure}>
          <FigureDrawing figure={figure} progress={progress} hasGuest={guest !== undefined} />
          {guest && <div className={styles.guest}>{guest}</div>}
        </div>
        <div className={styles.words}>
          <p className={styles.title}>{t(title)}</p>
          {subtitle && <p>{t(subtitle)}</p>}
        </div>
      </output>
    </>
  );
}

function FigureDrawing({
  figure,
  progress,
  hasGuest,
}: {
  figure: SpectacleFigure;
  progress: number;
  hasGuest: boolean;
}) {
  const { spark, lineStrong } = useTheme().colors;
  const colors = useMemo(
    () => ({ primary: cssColor(spark), secondary: cssColor(lineStrong) }),
    [spark, lineStrong],
  );
  const painter = useMemo(
    () => spectacleFigurePainter(figure, colors, progress, hasGuest),
    [figure, colors, progress, hasGuest],
  );
  return <PaintedCanvas painter={painter} />;
}
