/*
 * Steers camera lookup from the first checks to a still picture with lines, in one state whose
 * stage tells the page what to show. Checks, permission answers and the reader's download lead to
 * startCamera once the camera is granted; captureFrame then goes from 'live' to a frozen stage or
 * a failure. Methods that wait look at ref.alive before they change the state, since the
 * controller may be gone by then.
 */
import { provider } from '../../../core/account/provider';
import type { CameraPermission } from '../../../core/models/dictionary';
import { cameraPreviewService, type CameraPreviewService } from '../../../core/platform/camera';
import { CameraFrame } from '../../../core/platform/camera-frame';
import {
  textRecognitionService,
  type Box,
  type TextRecognitionService,
} from '../../../core/platform/text-recognition';
import { enumeration } from '../../../core/records/enumeration';
import { anything, flag, initial, list, optional, type OneOf } from '../../../core/records/kinds';
import { record } from '../../../core/records/record';
import { controller, RecordController } from '../../../core/state/notifier';
import { containsJapanese, OcrLine, OcrSelection, orderRecognizedLines } from './ocr-lines';

export const OcrStage = enumeration('OcrStage', [
  'permissionNotAsked',
  'permissionDenied',
  'permissionBlocked',
  'noCamera',
  'unsupported',
  'modelMissing',
  'modelPreparing',
  'modelFailed',
  'cameraFailed',
  'live',
  'checking',
  'analysing',
  'frozen',
  'frozenEmpty',
  'frozenNoJapanese',
]);
export type OcrStage = OneOf<typeof OcrStage>;

/**
 * Stands in until a picture has been read. It has no area, so captureFrame puts real bounds in its
 * place together with the lines.
 */
const nowhere: Box = { left: 0, top: 0, right: 0, bottom: 0 };

class OcrState extends record('OcrState', {
  stage: initial(OcrStage, 'checking'),
  lines: initial(list(OcrLine), []),
  /** The part of the frame in which the lines lie. */
  imageBounds: initial(anything<Box>(), nowhere),
  selection: initial(OcrSelection, new OcrSelection()),
  frame: optional(CameraFrame),
  settingsDidNotOpen: initial(flag, false),
}) {}

/**
 * Leaving out 'granted' makes the compiler ask for a stage for each other permission.
 * returnToCamera also uses these values to tell which stages call for a new look at the
 * permission.
 */
const stageOfRefusal: Readonly<Record<Exclude<CameraPermission, 'granted'>, OcrStage>> = {
  notAsked: 'permissionNotAsked',
  denied: 'permissionDenied',
  permanentlyDenied: 'permissionBlocked',
  unavailable: 'noCamera',
};

/** From the live picture of the camera to lines that can be picked. */
class OcrController extends RecordController<OcrState> {
  private camera!: CameraPreviewService;
  private reader!: TextRecognitionService;

  build(): OcrState {
    const { ref } = this;
    this.camera = ref.watch(cameraPreviewService);
    this.reader = ref.watch(textRecognitionService);
    const { camera } = this;
    // The local constant ties the clean-up to the camera this build got, even if a later build
    // sets the field to another.
    ref.onDispose(() => camera.dispose());
    return new OcrState();
  }

  async initialize(): Promise<void> {
    const { ref, camera, reader } = this;
    // The order decides which obstacle is named: a device with neither reader nor camera shows
    // 'unsupported'. The permission is looked at only once the model is ready.
    if (!reader.isSupported) return this.show('unsupported');
    if (!camera.isAvailable) return this.show('noCamera');
    const isReady = await reader.isModelReady();
    if (!ref.alive) return;
    if (isReady) await this.apply(camera.permissionStatus());
    else this.show('modelMissing');
  }

  requestCameraPermission(): Promise<void> {
    return this.apply(this.camera.requestPermission());
  }

  async downloadTextReader(): Promise<void> {
    const { ref, camera, reader } = this;
    this.show('modelPreparing');
    const isPrepared = await reader.prepareModel();
    if (!ref.alive) return;
    // A finished download goes straight on to the camera if permission was already given. It asks
    // for the status only, so a learner not yet asked lands on 'permissionNotAsked'.
    if (isPrepared) await this.apply(camera.permissionStatus());
    else this.show('modelFailed');
  }

  async openCameraSettings(): Promise<void> {
    const { ref, camera } = this;
    const isOpen = await camera.openSettings();
    if (ref.alive) this.change({ settingsDidNotOpen: !isOpen });
  }

  async captureFrame(): Promise<void> {
    const { ref, camera, reader } = this;
    // Only a live picture can be frozen. The stage changes before the first await, so a double tap
    // takes one picture.
    if (this.state.stage !== 'live') return;
    this.change({ selection: new OcrSelection(), stage: 'analysing' });
    const frame = await camera.freeze();
    if (!ref.alive) return;
    camera.dispose(); // the picture may be looked at for long
    if (!frame || frame.isFrameEmpty) return this.show('cameraFailed');
    const page = await reader.recognize(frame);
    if (!ref.alive) return;
    const lines = orderRecognizedLines(page);
    const { left, top, right, bottom } = page.imageBounds;
    const whole = { left: 0, top: 0, right: frame.width, bottom: frame.height };
    // The reader's bounds count only if there are lines and the area is real; left 0 with right 0,
    // for example, falls back to the whole frame. The picture divides by this width and height, so
    // neither may be zero.
    const hasBounds = lines.length > 0 && left < right && top < bottom;
    this.change({
      frame,
      lines,
      imageBounds: hasBounds ? page.imageBounds : whole,
      stage: stageOfLines(lines),
    });
  }

  async backToCamera(): Promise<void> {
    // The defaults come from a new state. The stage is left to startCamera, which sets 'checking'
    // before it waits for anything.
    const { selection, lines, imageBounds } = new OcrState();
    this.change({ frame: null, selection, lines, imageBounds });
    await this.startCamera();
  }

  /** Nobody looks at it: the camera is for others. */
  leaveCamera(): void {
    this.camera.dispose();
  }

  /** Also from the system's settings, where the learner may have allowed it. */
  async returnToCamera(): Promise<void> {
    // Frozen stages match no branch, so a picture outlives a visit to another app. After a refusal
    // the status is read again without asking the learner.
    const { stage } = this.state;
    if (stage === 'checking') await this.initialize();
    else if (stage === 'live' || stage === 'cameraFailed') await this.startCamera();
    else if (Object.values(stageOfRefusal).includes(stage)) {
      await this.apply(this.camera.permissionStatus());
    }
  }

  anchorLine(index: number): void {
    this.change({ selection: new OcrSelection({ anchor: index, extent: index }) });
  }

  extendSelection(index: number): void {
    const { selection } = this.state;
    const anchor = selection.isSet ? selection.anchor : index;
    this.change({ selection: new OcrSelection({ anchor, extent: index }) });
  }

  clearSelection(): void {
    this.change({ selection: new OcrSelection() });
  }

  /**
   * Takes the promise itself, so that a status query and a request to the learner share one way of
   * handling the answer.
   */
  private async apply(asking: Promise<CameraPermission>): Promise<void> {
    const { ref } = this;
    const permission = await asking;
    if (!ref.alive) return;
    if (permission === 'granted') await this.startCamera();
    else this.show(stageOfRefusal[permission]);
  }

  private async startCamera(): Promise<void> {
    const { ref, camera } = this;
    this.show('checking'); // each start has a video of its own: the page has to draw it anew
    const isRunning = await camera.start();
    if (ref.alive) this.show(isRunning ? 'live' : 'cameraFailed');
  }

  private show(stage: OcrStage): void {
    this.change({ stage });
  }
}

function stageOfLines(lines: readonly OcrLine[]): OcrStage {
  // An empty list needs its own answer first: some() is false for it, which would give
  // 'frozenNoJapanese'. Otherwise one line with Japanese is enough, so "Hello" and "猫" together
  // give 'frozen'.
  if (lines.length === 0) return 'frozenEmpty';
  return lines.some(({ text }) => containsJapanese(text)) ? 'frozen' : 'frozenNoJapanese';
}

export const ocrController = provider(
  'ocrController',
  controller(() => new OcrController()),
  { auto: true },
);
