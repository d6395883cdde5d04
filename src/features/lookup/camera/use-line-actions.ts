import { useOverlays } from '../../../core/design/overlay/overlays';
import { useNotifier, useScope } from '../../../core/state/react';
import { showTextLookupSheet } from '../text-lookup-sheet';
import { ocrController } from './ocr-controller';
import { ocrHistoryLog } from './ocr-history';

/** What can be done with a line of a picture, and with a text that was read from one. */
export interface LineActions {
  readonly tapLine: (index: number) => void;
  readonly holdLine: (index: number) => void;
  readonly lookUpCapturedText: (text: string) => void;
}

export function useLineActions(): LineActions {
  const scope = useScope();
  const overlays = useOverlays();
  const [, ocr] = useNotifier(ocrController);
  const lookUpCapturedText = (captured: string) => {
    const text = captured.trim();
    if (text === '') return;
    scope.control(ocrHistoryLog).addOcrHistoryEntry(text);
    void showTextLookupSheet(scope, overlays, text);
  };
  const tapLine = (index: number) => {
    const { selection, lines } = scope.read(ocrController);
    if (selection.isSet) ocr.extendSelection(index);
    else lookUpCapturedText(lines[index]?.text ?? '');
  };
  return { tapLine, holdLine: (index) => ocr.anchorLine(index), lookUpCapturedText };
}
