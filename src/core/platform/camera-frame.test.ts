/*
 * Checks the way from canvas pixels to channel planes and on to packed frame bytes, with 4x2
 * pictures that can be worked out by hand.
 */
import { expect, test } from 'vitest';

import { CameraFrame, planesOf, toNv21 } from './camera-frame';

const plane = (bytes: readonly number[], rowStride: number, pixelStride = 1) => ({
  bytes: Uint8Array.from(bytes),
  rowStride,
  pixelStride,
});
const light = plane([1, 2, 3, 4, 5, 6, 7, 8], 4);

// Eight bytes of brightness come first, then two pairs with red before blue. A pixel stride of 2
// skips the zeros in between, a sample past the end becomes 128, and without colour planes the
// last four bytes stay 0.
test.each([
  [
    'colours side by side with others',
    [light, plane([20, 0, 21, 0], 4, 2), plane([30, 0, 31, 0], 4, 2)],
    [1, 2, 3, 4, 5, 6, 7, 8, 30, 20, 31, 21],
  ],
  ['no colours', [light], [1, 2, 3, 4, 5, 6, 7, 8, 0, 0, 0, 0]],
  [
    'too few colours',
    [light, plane([20], 2), plane([30], 2)],
    [1, 2, 3, 4, 5, 6, 7, 8, 30, 20, 128, 128],
  ],
  ['nothing', [], []],
])('a picture with %s', (_, planes, bytes) =>
  expect(Array.from(toNv21(4, 2, planes))).toEqual(bytes),
);

test('white, black and red as a canvas has them', () => {
  // Two white pixels, then two red ones; the second row repeats them.
  const colours = [255, 255, 255, 255, 255, 255, 255, 255, 255, 0, 0, 255, 255, 0, 0, 255];
  const data = new Uint8ClampedArray([...colours, ...colours]);
  const [bright, blue, red] = planesOf({ data, width: 4, height: 2 } as ImageData);
  expect([bright?.bytes[0], bright?.bytes[2]]).toEqual([255, 76]);
  expect([blue?.bytes[0], red?.bytes[0]]).toEqual([128, 128]);
  // Red gives 128 - 0.169 * 255 = 84.9 and 128 + 0.5 * 255 = 255.5; the byte arrays drop the
  // fraction.
  expect([blue?.bytes[1], red?.bytes[1]]).toEqual([84, 255]);
});

test('a frame tells its size, not what is on it', () => {
  const frame = new CameraFrame({
    bytes: new Uint8Array(12),
    format: 'nv21',
    width: 4,
    height: 2,
    rotation: 3,
  });
  expect(String(frame)).toBe('CameraFrame(4x2, 12 bytes, rotation 270)');
  expect([frame.isFrameEmpty, frame.copy({ width: 0 }).isFrameEmpty]).toEqual([false, true]);
});
