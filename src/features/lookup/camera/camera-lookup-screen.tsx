/*
 * Lays out the camera lookup page and ties the camera to the time the page is on view. The stage
 * in ocrController decides what appears: the list of lines joins the stage panel only when a still
 * picture has lines. Picking a line and repeating a recent lookup share one set of actions.
 */
import { useEffect, useEffectEvent, useRef } from 'react';

import { AppBar } from '../../../core/design/components/app-bar';
import { PageFrame } from '../../../core/design/components/page-frame';
import { to } from '../../../core/places';
import { onPause, onResume } from '../../../core/platform/lifecycle';
import { usePageShown, useRouter } from '../../../core/router/context';
import { useNotifier, useWatch } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { ocrController } from './ocr-controller';
import { OcrStagePanel } from './ocr-stage-panel';
import { RecentLookupsSection } from './recent-lookups';
import { RecognizedLinesList } from './recognized-lines';
import { useLineActions } from './use-line-actions';

import styles from './camera.module.css';

export function CameraLookupScreen() {
  const t = useText();
  const router = useRouter();
  const actions = useLineActions();
  const stage = useWatch(ocrController, (state) => state.stage);
  useCameraWhileShown();
  return (
    <>
      <AppBar
        title={t('Camera lookup', 'Baca lewat kamera')}
        onBack={() => router.popOrGo(to('/'))}
      />
      <PageFrame>
        <div className={styles.page}>
          <OcrStagePanel stage={stage} actions={actions} />
          {(stage === 'frozen' || stage === 'frozenNoJapanese') && (
            <RecognizedLinesList actions={actions} />
          )}
          <RecentLookupsSection onLookUp={actions.lookUpCapturedText} />
        </div>
      </PageFrame>
    </>
  );
}

/** Other pages and other applications can cover this one and leave it open. */
function useCameraWhileShown(): void {
  const isShown = usePageShown();
  const [, ocr] = useNotifier(ocrController);
  const isKnown = useRef(false);
  const show = useEffectEvent(() => {
    // The first showing runs the full checks. Later ones go through returnToCamera, which leaves a
    // frozen picture as it was instead of starting over.
    void (isKnown.current ? ocr.returnToCamera() : ocr.initialize());
    isKnown.current = true;
  });
  const leave = useEffectEvent(() => ocr.leaveCamera());
  // Depends on isShown alone, as effect events stay out of the dependencies. The cleanup runs both
  // when the page is covered and when it is unmounted, so the camera is released either way.
  useEffect(() => {
    if (!isShown) return;
    show();
    const stops = [onResume(show), onPause(leave)];
    return () => {
      for (const stop of stops) stop();
      leave();
    };
  }, [isShown]);
}
