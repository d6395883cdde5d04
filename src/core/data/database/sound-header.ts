/**
 * What a reader needs of the first 100 bytes is the same in each of our files: pages of 8192 bytes with
 * UTF-8 text. SQLite finds out the rest by itself.
 */
const header = new Uint8Array(100);
header.set(new TextEncoder().encode('SQLite format 3'));
header.set([32, 0, 1, 1, 0, 64, 32, 32, 0, 0, 0, 1], 16);
header[47] = 4;
header[59] = 1;

/** A damaged file, so that what is left in it can be read. */
export function withSoundHeader(file: Uint8Array): Uint8Array {
  const copy = file.slice();
  copy.set(header);
  return copy;
}
