import { useId, useLayoutEffect, useRef, useState, type CSSProperties } from 'react';

import { addModal } from '../design/overlay/top-modal';
import { SpotlightPainter, type Place } from '../design/painters/spotlight-painter';
import { useText } from '../text/language';
import { tourCardPlacement, type CardPlacement, type Screen } from './tour-card-placement';
import type { TourState } from './tour-controller';
import { TourStepCard, type TourActions } from './tour-step-card';

import styles from './tour-overlay.module.css';

/** Dims the screen except for what the step is about, and explains that on a card beside it. */
export function TourOverlay({
  state,
  onDismiss,
  ...actions
}: TourActions & { readonly state: TourState; readonly onDismiss: () => void }) {
  const t = useText();
  const textId = useId();
  const box = useRef<HTMLDialogElement>(null);
  useLayoutEffect(() => {
    const dialog = box.current;
    if (!dialog) return undefined;
    dialog.showModal();
    dialog.focus(); // not its first button: nothing has been chosen yet
    const release = addModal(dialog);
    return () => {
      release();
      dialog.close();
    };
  }, []);
  const { index, count, rect } = state;
  const card = useRef<HTMLDivElement>(null);
  const [cardHeight, setCardHeight] = useState(0);
  useLayoutEffect(() => setCardHeight((card.current?.offsetHeight ?? 0) + edge), [index]);
  const place = t(`Step ${index + 1} of ${count}`, `Langkah ${index + 1} dari ${count}`);
  const hole = rect && grown(rect);
  return (
    <dialog
      ref={box}
      tabIndex={-1}
      aria-label={place}
      aria-describedby={textId}
      className={styles.overlay}
      onCancel={(event) => {
        event.preventDefault();
        onDismiss();
      }}
    >
      <SpotlightPainter target={hole} />
      {hole && <div className={styles.ring} style={ringStyle(hole)} />}
      <div
        ref={card}
        className={styles.place}
        style={cardStyle(tourCardPlacement(hole, screenNow(), cardHeight))}
      >
        <TourStepCard state={state} place={place} textId={textId} {...actions} />
      </div>
    </dialog>
  );
}

const margin = 8;
/** The card keeps away from the edge of the screen. */
const edge = 16;

const grown = ({ x, y, width, height }: Place): Place => ({
  x: x - margin,
  y: y - margin,
  width: width + 2 * margin,
  height: height + 2 * margin,
});

const ringStyle = ({ x, y, width, height }: Place): CSSProperties => ({
  translate: `${x}px ${y}px`,
  width,
  height,
});

/** As one movement from the upper edge, so that it can glide from any place to any other. */
function cardStyle({ top, bottom }: CardPlacement): CSSProperties {
  const isMiddle = top !== undefined && bottom !== undefined;
  const y = isMiddle
    ? '50dvh - 50%'
    : top === undefined
      ? `100dvh - ${bottom}px - 100%`
      : `${top}px`;
  return { ['--y' as string]: `calc(${y})` };
}

function screenNow(): Screen {
  const style = getComputedStyle(document.documentElement);
  const inset = (name: string) => parseFloat(style.getPropertyValue(name)) || 0;
  return {
    height: innerHeight,
    topInset: inset('--top-inset'),
    bottomInset: inset('--bottom-inset'),
  };
}
