import type { Worker as Reader } from 'tesseract.js';

import { provider } from '../state/provider';
import type { CameraFrame } from './camera-frame';
import { appLog } from './log';

/** In the pixels of the frame. */
export interface Box {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

export interface RecognizedLine {
  readonly text: string;
  readonly box: Box;
}

export interface RecognizedBlock {
  readonly lines: readonly RecognizedLine[];
  readonly box: Box;
  /** Written from top to bottom. */
  readonly vertical: boolean;
}

export interface RecognizedPage {
  readonly blocks: readonly RecognizedBlock[];
  readonly imageBounds: Box;
}

/** Reads Japanese in pictures, on the device alone. */
export interface TextRecognitionService {
  readonly isSupported: boolean;
  /** Whether all that it needs is on the device. */
  isModelReady(): Promise<boolean>;
  /** Fetches what is missing. */
  prepareModel(): Promise<boolean>;
  recognize(frame: CameraFrame): Promise<RecognizedPage>;
}

const emptyPage: RecognizedPage = {
  blocks: [],
  imageBounds: { left: 0, top: 0, right: 0, bottom: 0 },
};

const noTextRecognitionService: TextRecognitionService = {
  isSupported: false,
  isModelReady: () => Promise.resolve(false),
  prepareModel: () => Promise.resolve(false),
  recognize: () => Promise.resolve(emptyPage),
};

/** One model reads lines, the other columns. Each reads rubbish where the other is right. */
type Model = 'jpn' | 'jpn_vert';

/** In percent: a page that is read so surely is not tried with the other model. */
const sure = 80;
/** What is less sure is a pattern or a shadow, and no text. */
const leastSure = 30;

/** The service worker serves from here what it has no other copy of. */
const shelf = 'shelf';

class DeviceTextRecognitionService implements TextRecognitionService {
  readonly isSupported = true;
  private readonly readers = new Map<Model, Promise<Reader>>();
  private readonly files: readonly string[];

  constructor(
    private readonly folder: string,
    names: readonly string[],
  ) {
    this.files = names.map((name) => `${folder}/${name}`);
  }

  async isModelReady(): Promise<boolean> {
    const missing = await this.missingFiles().catch(() => this.files);
    if (missing.length === 0) this.warmUp();
    return missing.length === 0;
  }

  async prepareModel(): Promise<boolean> {
    try {
      const kept = await caches.open(shelf);
      await kept.addAll(await this.missingFiles());
      this.warmUp();
      return true;
    } catch (error) {
      appLog.warning('The text reader could not be fetched', error);
      return false;
    }
  }

  async recognize(frame: CameraFrame): Promise<RecognizedPage> {
    if (frame.isFrameEmpty) return emptyPage;
    const { width: right, height: bottom } = frame;
    try {
      const across = await this.read(frame, 'jpn');
      const down = across.confidence < sure ? await this.read(frame, 'jpn_vert') : across;
      const { blocks } = down.confidence > across.confidence ? down : across;
      return { blocks, imageBounds: { left: 0, top: 0, right, bottom } };
    } catch (error) {
      appLog.warning('Text recognition failed on a frame', error);
      return emptyPage;
    }
  }

  /** Each reader holds a hundred megabytes. */
  dispose(): void {
    for (const starting of this.readers.values()) {
      starting.then((reader) => reader.terminate()).catch(() => {});
    }
    this.readers.clear();
  }

  /** It takes seconds to start, while the learner is still looking for the page. */
  private warmUp(): void {
    this.readerFor('jpn').catch((error: unknown) => appLog.info('The text reader', error));
  }

  private async read(frame: CameraFrame, model: Model) {
    const reader = await this.readerFor(model);
    const picture = greyPictureOf(frame);
    const { data } = await reader.recognize(picture, {}, { text: false, blocks: true });
    const blocks = (data.blocks ?? []).map(({ bbox, paragraphs }) => ({
      box: boxOf(bbox),
      vertical: model === 'jpn_vert',
      lines: paragraphs
        .flatMap(({ lines }) => lines)
        .filter(({ text, confidence }) => text.trim() !== '' && confidence >= leastSure)
        .map((line) => ({ text: line.text.trim(), box: boxOf(line.bbox) }))
        .filter(({ box }) => !isBorder(box, frame)),
    }));
    const { confidence } = data;
    return { confidence, blocks: blocks.filter(({ lines }) => lines.length > 0) };
  }

  private readerFor(model: Model): Promise<Reader> {
    const known = this.readers.get(model);
    if (known) return known;
    const starting = startReader(this.folder, model);
    this.readers.set(model, starting);
    starting.catch(() => this.readers.delete(model)); // the next picture tries again
    return starting;
  }

  private async missingFiles(): Promise<readonly string[]> {
    const kept = await Promise.all(this.files.map((file) => caches.match(file)));
    return this.files.filter((_, index) => !kept[index]);
  }
}

async function startReader(folder: string, model: Model): Promise<Reader> {
  const { createWorker, OEM, PSM } = await import('tesseract.js');
  const reader = await createWorker(model, OEM.LSTM_ONLY, {
    workerPath: `${folder}/worker.min.js`,
    workerBlobURL: false,
    corePath: `${folder}/tesseract-core-simd-lstm.js`,
    langPath: folder,
    cacheMethod: 'none',
    errorHandler: (error: unknown) => appLog.info('The text reader', error),
  });
  await reader.setParameters({
    preserve_interword_spaces: '1',
    tessedit_pageseg_mode: PSM.AUTO, // else it reads across the columns of a book
  });
  return reader;
}

/** The reader does not look at colours, and a frame begins with its brightness. */
const greyPictureOf = ({ bytes, width, height }: CameraFrame): Blob =>
  new Blob([`P5\n${width} ${height}\n255\n`, bytes.subarray(0, width * height)]);

/** A line is long in one direction only; what fills the frame is the edge of a photo. */
const isBorder = ({ left, top, right, bottom }: Box, { width, height }: CameraFrame): boolean =>
  right - left > width / 2 && bottom - top > height / 2;

const boxOf = (box: { x0: number; y0: number; x1: number; y1: number }): Box => ({
  left: box.x0,
  top: box.y0,
  right: box.x1,
  bottom: box.y1,
});

export const textRecognitionService = provider<TextRecognitionService>(
  'textRecognitionService',
  (ref) => {
    if (!('caches' in globalThis)) return noTextRecognitionService;
    const { folder, files } = import.meta.env.TEXT_READER;
    // The application for phones has brought them along.
    const missing = globalThis.phone ? [] : files;
    const service = new DeviceTextRecognitionService(folder, missing);
    ref.onDispose(() => service.dispose());
    return service;
  },
  { auto: true },
);
