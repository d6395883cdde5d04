import { enumeration } from '../records/enumeration';
import { anything, int, same, type OneOf } from '../records/kinds';
import { record } from '../records/record';

const CameraFrameFormat = enumeration('CameraFrameFormat', ['nv21']);
type CameraFrameFormat = OneOf<typeof CameraFrameFormat>;

/** One picture of the camera, held in memory only. */
export class CameraFrame extends record('CameraFrame', {
  /** The brightness of every pixel, then the colours in pairs (V, U) of every second one. */
  bytes: same(anything<Uint8Array<ArrayBuffer>>()),
  format: CameraFrameFormat,
  width: int,
  height: int,
  /** Quarter turns clockwise that set it upright. Browsers turn pictures by themselves. */
  rotation: int,
}) {
  get isFrameEmpty(): boolean {
    return this.bytes.length === 0 || this.width <= 0 || this.height <= 0;
  }

  toString() {
    const { width, height, bytes, rotation } = this;
    return `CameraFrame(${width}x${height}, ${bytes.length} bytes, rotation ${rotation * 90})`;
  }
}

/** The samples of one channel of a picture. */
export interface ImagePlane {
  readonly bytes: Uint8Array;
  /** From one row to the next, and from one sample to the next. */
  readonly rowStride: number;
  readonly pixelStride: number;
}

const neutral = 128;

/** From brightness and the two colours. What a plane lacks is grey. */
export function toNv21(
  width: number,
  height: number,
  [light, blue, red]: readonly ImagePlane[],
): Uint8Array<ArrayBuffer> {
  if (width <= 0 || height <= 0 || !light) return new Uint8Array();
  const size = width * height + Math.trunc((width * height) / 2);
  const bytes = new Uint8Array(size);
  for (let row = 0; row < height; row++) {
    const start = row * light.rowStride;
    bytes.set(light.bytes.subarray(start, start + width), row * width);
  }
  if (!blue || !red) return bytes;
  let offset = width * height;
  for (let row = 0; row < height >> 1; row++) {
    for (let column = 0; column < width >> 1 && offset + 1 < size; column++) {
      bytes[offset++] = red.bytes[row * red.rowStride + column * red.pixelStride] ?? neutral;
      bytes[offset++] = blue.bytes[row * blue.rowStride + column * blue.pixelStride] ?? neutral;
    }
  }
  return bytes;
}

/** Splits pixels as a canvas has them. Some devices give the picture of a camera in no other way. */
export function planesOf({ data, width, height }: ImageData): readonly ImagePlane[] {
  const light = new Uint8Array(width * height);
  const halfWidth = width >> 1;
  const blue = new Uint8Array(halfWidth * (height >> 1));
  const red = new Uint8Array(blue.length);
  const mixed = (pixel: number, r: number, g: number, b: number) =>
    r * (data[pixel] ?? 0) + g * (data[pixel + 1] ?? 0) + b * (data[pixel + 2] ?? 0);
  for (let at = 0; at < light.length; at++) light[at] = mixed(at * 4, 0.299, 0.587, 0.114);
  for (let row = 0; row < height >> 1; row++) {
    for (let column = 0; column < halfWidth; column++) {
      const pixel = (row * 2 * width + column * 2) * 4;
      const at = row * halfWidth + column;
      blue[at] = neutral + mixed(pixel, -0.169, -0.331, 0.5);
      red[at] = neutral + mixed(pixel, 0.5, -0.419, -0.081);
    }
  }
  const plane = (bytes: Uint8Array, rowStride: number) => ({ bytes, rowStride, pixelStride: 1 });
  return [plane(light, width), plane(blue, halfWidth), plane(red, halfWidth)];
}

/** The way back, to show it. */
export function pixelsOf({ bytes, width, height }: CameraFrame): ImageData {
  const image = new ImageData(width, height);
  const { data } = image;
  const colours = width * height;
  for (let at = 0, pixel = 0; at < colours; at++, pixel += 4) {
    const row = Math.trunc(at / width);
    const pair = colours + (row >> 1) * (width & ~1) + ((at - row * width) & ~1);
    const light = bytes[at] ?? 0;
    const [red, blue] = [
      (bytes[pair] ?? neutral) - neutral,
      (bytes[pair + 1] ?? neutral) - neutral,
    ];
    data[pixel] = light + 1.402 * red;
    data[pixel + 1] = light - 0.344 * blue - 0.714 * red;
    data[pixel + 2] = light + 1.772 * blue;
    data[pixel + 3] = 255;
  }
  return image;
}
