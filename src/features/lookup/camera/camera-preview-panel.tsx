/*
 * Shows the live camera picture beside the button that freezes it, with a privacy note that the
 * frozen panel uses too. The video element is not made here: it comes from cameraPreviewService
 * and is placed in a box by hand, while the button only asks ocrController for a capture.
 */
import { useLayoutEffect, useRef } from 'react';

import { Button } from '../../../core/design/components/button';
import {
  centerFocusWeakIcon,
  lockIcon,
  photoCameraIcon,
} from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { cameraPreviewService } from '../../../core/platform/camera';
import { useNotifier, useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { ocrController } from './ocr-controller';

import styles from './camera.module.css';

export function CameraPreviewPanel() {
  const t = useText();
  const [, ocr] = useNotifier(ocrController);
  return (
    <div className={styles.panel}>
      <LivePicture />
      <div className={styles.beside}>
        <p className={styles.caption}>
          {t(
            "Fit the page in the frame, then freeze it. Once it's still, pick lines at your own pace.",
            'Paskan halaman di dalam bingkai, lalu bekukan. Setelah gambarnya diam, pilih barisnya dengan santai.',
          )}
        </p>
        <Button wide icon={centerFocusWeakIcon} onTap={() => void ocr.captureFrame()}>
          {t('Freeze the frame', 'Bekukan gambar')}
        </Button>
        <OcrPrivacyNote />
      </div>
    </div>
  );
}

/** The video belongs to the camera, which also takes its pictures from it. */
function LivePicture() {
  const { preview } = useWatch(cameraPreviewService);
  const box = useRef<HTMLDivElement>(null);
  // A layout effect places the video before the browser paints. When the preview changes, the old
  // element is removed before the new one is appended, so the two never stand in the box together.
  useLayoutEffect(() => {
    if (!preview) return;
    box.current?.append(preview);
    // play() rejects if the element is taken out before playback begins; the empty catch keeps
    // that from becoming an unhandled rejection.
    void preview.play().catch(() => {}); // it stops when it is moved
    // React did not render this element, so it has to be taken out by hand.
    return () => preview.remove();
  }, [preview]);
  return (
    <div ref={box} className={styles.live}>
      {!preview && <Icon of={photoCameraIcon} size={32} />}
    </div>
  );
}

export function OcrPrivacyNote() {
  const t = useText();
  return (
    <p className={styles.privacy}>
      <Icon of={lockIcon} size={14} />
      {t(
        'Text is read on your device. Only the lines you choose to look up leave it.',
        'Teks dibaca langsung di perangkatmu. Yang dikirim hanya baris yang kamu pilih untuk dicari.',
      )}
    </p>
  );
}
