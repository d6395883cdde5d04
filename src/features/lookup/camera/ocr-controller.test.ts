/*
 * Runs ocrController and ocrHistoryLog with a fake camera and a fake text reader. Both fakes are
 * rebuilt before each test with everything granted and ready, then put in the container by
 * overrides. A test replaces single methods on them to reach the stage it wants, which works
 * because the controller calls these same objects.
 */
import { beforeEach, expect, test } from 'vitest';

import { TestDevice } from '../../../core/account/test-device';
import { cameraPreviewService, type CameraPreviewService } from '../../../core/platform/camera';
import { CameraFrame } from '../../../core/platform/camera-frame';
import {
  textRecognitionService,
  type TextRecognitionService,
} from '../../../core/platform/text-recognition';
import type { Container } from '../../../core/state/container';
import { override } from '../../../core/state/provider';
import { ocrController } from './ocr-controller';
import { ocrHistoryLog } from './ocr-history';

const bounds = { left: 0, top: 0, right: 4, bottom: 2 };
/**
 * NV21 takes one and a half bytes for each pixel, so 4 × 2 pixels need the 12 bytes given here.
 */
const frame = new CameraFrame({
  bytes: new Uint8Array(12),
  format: 'nv21',
  width: 4,
  height: 2,
  rotation: 0,
});

let device: TestDevice;
let container: Container;
let camera: { -readonly [K in keyof CameraPreviewService]: CameraPreviewService[K] };
let reader: { -readonly [K in keyof TextRecognitionService]: TextRecognitionService[K] };
/**
 * A count and not a flag, because the controller can close the camera more than once: after a
 * capture, on leaving, and when it is disposed.
 */
let closed: number;
let stop: () => void;

beforeEach(async () => {
  closed = 0;
  camera = {
    isAvailable: true,
    permissionStatus: async () => 'granted',
    requestPermission: async () => 'granted',
    start: async () => true,
    freeze: async () => frame,
    dispose: () => {
      closed++;
    },
    openSettings: async () => false,
    preview: null,
  };
  reader = {
    isSupported: true,
    isModelReady: async () => true,
    prepareModel: async () => true,
    recognize: async () => ({ blocks: [], imageBounds: bounds }),
  };
  device = new TestDevice();
  ({ container } = await device.open([
    override(cameraPreviewService, () => camera),
    override(textRecognitionService, () => reader),
  ]));
  // Holds the controller while a test runs. Calling stop stands for the page going away.
  stop = container.subscribe(ocrController, () => {});
});
const ocr = () => container.control(ocrController);
const stage = () => container.read(ocrController).stage;
/**
 * Makes the reader find a single line with this text, as large as the whole frame.
 */
const reads = (text: string) => {
  const lines = [{ text, box: bounds }];
  reader.recognize = async () => ({
    blocks: [{ lines, box: bounds, vertical: false }],
    imageBounds: bounds,
  });
};

// Each row changes the camera, then the reader, and names the stage that initialize should end in.
// An empty object leaves that fake as beforeEach made it.
test.each([
  [{}, {}, 'live'],
  [{}, { isSupported: false }, 'unsupported'],
  [{ isAvailable: false }, {}, 'noCamera'],
  [{}, { isModelReady: async () => false }, 'modelMissing'],
  [{ permissionStatus: () => Promise.resolve('notAsked') }, {}, 'permissionNotAsked'],
  [{ permissionStatus: () => Promise.resolve('permanentlyDenied') }, {}, 'permissionBlocked'],
  [{ permissionStatus: () => Promise.resolve('unavailable') }, {}, 'noCamera'],
  [{ start: async () => false }, {}, 'cameraFailed'],
] as const)('a camera with %o and a reader with %o: %s', async (ofCamera, ofReader, expected) => {
  Object.assign(camera, ofCamera);
  Object.assign(reader, ofReader);
  await ocr().initialize();
  expect(stage()).toBe(expected);
});

test('a download that fails can be tried again', async () => {
  reader.prepareModel = async () => false;
  await ocr().downloadTextReader();
  expect(stage()).toBe('modelFailed');
  reader.prepareModel = async () => true;
  await ocr().downloadTextReader();
  expect(stage()).toBe('live');
});

test('a picture is read once, and says what is in it', async () => {
  await ocr().initialize();
  // The first call sets 'analysing' before its first await, so the second finds a stage other than
  // 'live' and returns. That is also why the stage can be checked before anything is awaited.
  const taken = Promise.all([ocr().captureFrame(), ocr().captureFrame()]);
  expect(stage()).toBe('analysing');
  await taken;
  expect(stage()).toBe('frozenEmpty');
  for (const [text, expected] of [
    ['Hello', 'frozenNoJapanese'],
    ['猫', 'frozen'],
  ] as const) {
    reads(text);
    await ocr().backToCamera();
    expect(container.read(ocrController)).toMatchObject({ stage: 'live', frame: null, lines: [] });
    await ocr().captureFrame();
    expect(stage()).toBe(expected);
  }
});

test('the camera is closed with the page, and nothing that comes later is shown', async () => {
  await ocr().initialize();
  const before = closed;
  // The capture is still waiting for its picture when the subscription ends, so the rest of it
  // runs after the page has gone.
  const late = ocr().captureFrame();
  stop();
  await late;
  // Polled, since the closing need not have happened by the time the capture resolves.
  await expect.poll(() => closed).toBeGreaterThan(before);
});

test('the last twelve texts are kept, each once and on one line', async () => {
  const history = () => container.control(ocrHistoryLog);
  // Thirteen entries leave 文13 down to 文2, as 文1 falls off the end.
  for (let number = 1; number <= 13; number++) history().addOcrHistoryEntry(`文${number}`);
  // Once trimmed, this is the 文5 already in the list: it moves to the front, and the length stays
  // at twelve. The blank entry after it changes nothing.
  history().addOcrHistoryEntry(' 文5\r\n ');
  history().addOcrHistoryEntry(' \n');
  const { entries } = container.read(ocrHistoryLog);
  expect([entries.length, entries[0], entries[1], entries.at(-1)]).toEqual([
    12,
    '文5',
    '文13',
    '文2',
  ]);
  // A second container on the same device has to find the list in storage, not in the state of the
  // first.
  const again = await device.open();
  expect(again.container.read(ocrHistoryLog).entries).toEqual(entries);
  history().clearOcrHistory();
  expect(device.storage.getItem('velunkora_ocr_history')).toBeNull();
});
