/*
 * Shows the frozen picture and, beside it, either a message or the means to pick lines. Picture,
 * lines and selection come from ocrController, while presses on the picture are handed to the line
 * actions. Once a selection is set, a bar offers to look up its text or to clear it.
 */
import { Button } from '../../../core/design/components/button';
import { SlideReveal } from '../../../core/design/components/slide-reveal';
import { EmptyStateView } from '../../../core/design/components/states';
import {
  checkCircleIcon,
  photoCameraIcon,
  swapVertIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useNotifier } from '../../../core/state/react';
import { counted } from '../../../core/text/format';
import { useText } from '../../../core/text/language';
import { OcrPrivacyNote } from './camera-preview-panel';
import { FrozenFramePicture } from './frozen-frame-picture';
import { ocrController } from './ocr-controller';
import { selectedText, type OcrLine } from './ocr-lines';
import type { StageMessage } from './stage-copy';
import type { LineActions } from './use-line-actions';

import styles from './camera.module.css';

/** The still picture with its lines. A message says why there is nothing to pick. */
export function FrozenFramePanel({
  actions,
  message,
}: {
  actions: LineActions;
  /**
   * When set, it takes the place of the hint and the selection bar. The picture, the way back to
   * the camera and the privacy note stay.
   */
  message: StageMessage | undefined;
}) {
  const t = useText();
  // The selection holds line indexes, so it only has meaning together with the lines of the same
  // picture. The controller resets it on each capture and on the way back to the camera.
  const [{ frame, lines, selection, imageBounds }, ocr] = useNotifier(ocrController);
  // Made anew on each render, so the button looks up the same selection that the bar counts.
  const lookUp = () => actions.lookUpCapturedText(selectedText(lines, selection));
  return (
    <div className={styles.panel}>
      {frame && (
        <FrozenFramePicture
          frame={frame}
          bounds={imageBounds}
          lines={lines}
          selection={selection}
          actions={actions}
        />
      )}
      <div className={styles.beside}>
        <Button look="line" wide icon={photoCameraIcon} onTap={() => void ocr.backToCamera()}>
          {t('Back to the camera', 'Kembali ke kamera')}
        </Button>
        {message ? (
          <EmptyStateView
            size="small"
            icon={message.icon}
            title={t(message.title)}
            body={t(message.body)}
          />
        ) : (
          <>
            <PickingHint lines={lines} />
            <SlideReveal>
              {selection.isSet && (
                <SelectionBar
                  count={selection.count}
                  onLookUp={lookUp}
                  onClear={() => ocr.clearSelection()}
                />
              )}
            </SlideReveal>
          </>
        )}
        <OcrPrivacyNote />
      </div>
    </div>
  );
}

/**
 * One vertical line is enough to bring up the note on reading direction: two horizontal lines and
 * one vertical give a count of 3 and the note. The count covers all lines, with Japanese or
 * without.
 */
function PickingHint({ lines }: { lines: readonly OcrLine[] }) {
  const t = useText();
  const { length } = lines;
  // Only the English text goes through counted, because an Indonesian noun keeps its form after a
  // number: "1 baris", "3 baris".
  return (
    <div className={styles.hint}>
      <h2>{t(`${counted(length, 'line')} read`, `${length} baris terbaca`)}</h2>
      <p>
        {t(
          'Tap a line to look it up. For a sentence that runs across lines, hold the first line and tap the last.',
          'Ketuk satu baris untuk mencarinya. Untuk kalimat yang menyambung ke baris lain, tahan baris pertama lalu ketuk baris terakhirnya.',
        )}
      </p>
      {lines.some(({ vertical }) => vertical) && (
        <p className={styles.direction}>
          <Icon of={swapVertIcon} size={16} />
          {t('Read top to bottom, right to left', 'Dibaca dari atas ke bawah, kanan ke kiri')}
        </p>
      )}
    </div>
  );
}

/**
 * Keeps no state of its own. Cancel clears the selection, upon which the panel takes the bar away;
 * the picture and its lines stay, so another line can be picked at once.
 */
function SelectionBar({
  count,
  onLookUp,
  onClear,
}: {
  count: number;
  onLookUp: () => void;
  onClear: () => void;
}) {
  const t = useText();
  return (
    <div className={styles.selection}>
      <Icon of={checkCircleIcon} size={20} />
      <p>{t(`${counted(count, 'line')} selected`, `${count} baris dipilih`)}</p>
      <Button look="plain" onTap={onClear}>
        {t('Cancel', 'Batal')}
      </Button>
      <Button onTap={onLookUp}>{t('Look up', 'Cari')}</Button>
    </div>
  );
}
