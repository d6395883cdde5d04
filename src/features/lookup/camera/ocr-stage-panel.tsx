import { Button } from '../../../core/design/components/button';
import { EmptyStateView, LoadingStateView } from '../../../core/design/components/states';
import { useNotifier } from '../../../core/state/react';
import { useText } from '../../../core/text/language';
import { CameraBlockedPanel } from './camera-blocked-panel';
import { CameraPreviewPanel } from './camera-preview-panel';
import { FrozenFramePanel } from './frozen-frame-panel';
import { ocrController, type OcrStage } from './ocr-controller';
import { frozenMessages, stageMessages, waitingTexts, type StageAction } from './stage-copy';
import type { LineActions } from './use-line-actions';

/** What the camera shows, or what keeps it from doing so. */
export function OcrStagePanel({ stage, actions }: { stage: OcrStage; actions: LineActions }) {
  const t = useText();
  const waiting = waitingTexts[stage];
  const message = stageMessages[stage];
  if (waiting) return <LoadingStateView label={t(waiting)} showLabel />;
  if (message) {
    const { icon, title, body, action } = message;
    return (
      <EmptyStateView
        icon={icon}
        title={t(title)}
        body={t(body)}
        action={action && <StageButton action={action} />}
      />
    );
  }
  if (stage === 'permissionBlocked') return <CameraBlockedPanel />;
  if (stage === 'live') return <CameraPreviewPanel />;
  return <FrozenFramePanel actions={actions} message={frozenMessages[stage]} />;
}

function StageButton({ action: { label, command } }: { action: StageAction }) {
  const t = useText();
  const [, ocr] = useNotifier(ocrController);
  return <Button onTap={() => void ocr[command]()}>{t(label)}</Button>;
}
