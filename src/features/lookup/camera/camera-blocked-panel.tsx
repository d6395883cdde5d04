/*
 * Tells the learner that the app can no longer ask for the camera, and offers the way to the
 * system settings. The button goes through ocrController, which notes in its state whether the
 * settings opened, and the error line follows that note.
 */
import { Button } from '../../../core/design/components/button';
import { SlideReveal } from '../../../core/design/components/slide-reveal';
import { EmptyStateView } from '../../../core/design/components/states';
import { errorIcon, lockIcon } from '../../../core/design/icons/catalogue';
import { Icon } from '../../../core/design/icons/icon';
import { useNotifier } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { openSystemSettings, settingsNotOpened } from '../../../core/text/system-settings';
import { ocrController } from './ocr-controller';

import styles from './camera.module.css';

/** Only the system's settings can change it now. */
export function CameraBlockedPanel() {
  const t = useText();
  // Each attempt sets the flag anew, so one that succeeds takes the error away. The attempt leaves
  // the stage alone: this panel's stage changes when returnToCamera asks for the permission status
  // again.
  const [{ settingsDidNotOpen }, ocr] = useNotifier(ocrController);
  return (
    <div>
      <EmptyStateView
        icon={lockIcon}
        title={t('The camera is switched off for this app', 'Kamera dimatikan untuk aplikasi ini')}
        body={t(
          "Android won't ask again from inside the app. Turn it on in system settings, under this app's permissions.",
          'Android tidak akan bertanya lagi dari dalam aplikasi. Nyalakan lewat pengaturan sistem, di bagian izin aplikasi ini.',
        )}
        action={
          <Button onTap={() => void ocr.openCameraSettings()}>{t(openSystemSettings)}</Button>
        }
      />
      <SlideReveal>
        {settingsDidNotOpen && (
          <p className={styles.settingsError}>
            <Icon of={errorIcon} size={16} />
            {t(settingsNotOpened)}
          </p>
        )}
      </SlideReveal>
    </div>
  );
}
