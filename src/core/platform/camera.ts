import type { CameraPermission } from '../models/dictionary';
import { provider } from '../state/provider';
import { CameraFrame, planesOf, toNv21 } from './camera-frame';
import { findCamera, mediaDevices } from './has-camera';
import { appLog } from './log';

/** The live picture of the device's camera, and the moment at which it is frozen. */
export interface CameraPreviewService {
  readonly isAvailable: boolean;
  permissionStatus(): Promise<CameraPermission>;
  requestPermission(): Promise<CameraPermission>;
  /** Opens the camera, or goes on after a freeze. True when the preview is running. */
  start(): Promise<boolean>;
  freeze(): Promise<CameraFrame | null>;
  dispose(): void;
  /** Shows the system's settings for this application; false where there is no way. */
  openSettings(): Promise<boolean>;
  readonly preview: HTMLVideoElement | null;
}

/** Who lets the application use the camera. */
export interface CameraAccess {
  permission(): Promise<CameraPermission>;
  openSettings(): Promise<boolean>;
}

const noCameraService: CameraPreviewService = {
  isAvailable: false,
  permissionStatus: () => Promise.resolve('unavailable'),
  requestPermission: () => Promise.resolve('unavailable'),
  start: () => Promise.resolve(false),
  freeze: () => Promise.resolve(null),
  dispose: () => {},
  openSettings: () => Promise.resolve(false),
  preview: null,
};

/** The camera at the back, fine enough for small print. */
const wanted: MediaStreamConstraints = {
  audio: false,
  video: { facingMode: 'environment', width: { ideal: 1920 }, height: { ideal: 1080 } },
};

class CameraLookupService implements CameraPreviewService {
  readonly isAvailable = true;
  preview: HTMLVideoElement | null = null;
  private starting: Promise<boolean> | null = null;
  /** How often it was closed: a camera that opens only then is not wanted any more. */
  private closings = 0;

  constructor(
    private readonly devices: MediaDevices,
    private readonly access: CameraAccess,
  ) {}

  async permissionStatus(): Promise<CameraPermission> {
    const permission = await this.access.permission();
    if (permission === 'permanentlyDenied') return permission;
    if (!(await findCamera(this.devices))) return 'unavailable';
    return this.preview ? 'granted' : permission;
  }

  async requestPermission(): Promise<CameraPermission> {
    return (await this.start()) ? 'granted' : this.permissionStatus();
  }

  /** One start at a time: a second one would open the camera again, and nobody would close it. */
  async start(): Promise<boolean> {
    if (hasEnded(this.preview)) this.dispose(); // another application has taken the camera
    if (this.preview) {
      await this.preview
        .play()
        .catch((error) => appLog.warning('Could not resume the preview', error));
      return true;
    }
    const starting = (this.starting ??= this.open());
    try {
      return await starting;
    } finally {
      if (this.starting === starting) this.starting = null;
    }
  }

  freeze(): Promise<CameraFrame | null> {
    const { preview } = this;
    preview?.pause();
    return Promise.resolve(preview && frameOf(preview));
  }

  dispose(): void {
    this.closings++;
    this.starting = null;
    close(this.preview?.srcObject);
    this.preview = null;
  }

  openSettings(): Promise<boolean> {
    return this.access.openSettings();
  }

  private async open(): Promise<boolean> {
    const { closings } = this;
    let stream: MediaStream | null = null;
    try {
      stream = await this.devices.getUserMedia(wanted);
      const preview = Object.assign(document.createElement('video'), {
        muted: true,
        playsInline: true,
        srcObject: stream,
      });
      await preview.play();
      if (this.closings !== closings) throw new Error('The page was left.');
      this.preview = preview;
      return true;
    } catch (error) {
      appLog.warning('Could not start the camera', error);
      close(stream);
      return false;
    }
  }
}

function frameOf(preview: HTMLVideoElement): CameraFrame | null {
  const { videoWidth: width, videoHeight: height } = preview;
  const canvas = new OffscreenCanvas(width || 1, height || 1);
  const context = canvas.getContext('2d', { willReadFrequently: true });
  if (!context || width === 0 || height === 0) return null;
  context.drawImage(preview, 0, 0);
  const bytes = toNv21(width, height, planesOf(context.getImageData(0, 0, width, height)));
  return new CameraFrame({ bytes, format: 'nv21', width, height, rotation: 0 });
}

const hasEnded = (preview: HTMLVideoElement | null): boolean =>
  preview?.srcObject instanceof MediaStream && !preview.srcObject.active;

function close(source: MediaProvider | null | undefined): void {
  if (source instanceof MediaStream) for (const track of source.getTracks()) track.stop();
}

/** A browser asks once more only where its learner has not answered yet. */
async function browserPermission(): Promise<CameraPermission> {
  try {
    const { state } = await navigator.permissions.query({ name: 'camera' });
    return ({ granted: 'granted', denied: 'permanentlyDenied', prompt: 'notAsked' } as const)[
      state
    ];
  } catch {
    return 'notAsked'; // not every browser tells
  }
}

export const cameraAccessProvider = provider<CameraAccess>('cameraAccess', () => ({
  permission: browserPermission,
  openSettings: () => Promise.resolve(false),
}));

export const cameraPreviewService = provider<CameraPreviewService>(
  'cameraPreviewService',
  (ref) => {
    const devices = mediaDevices();
    if (!devices) return noCameraService;
    return new CameraLookupService(devices, ref.read(cameraAccessProvider));
  },
  { auto: true },
);
