import { createHash } from 'node:crypto';

export type Files = Map<string, Uint8Array<ArrayBuffer>>;

export type Change =
  | { readonly kind: 'write'; readonly at: number; readonly bytes: Uint8Array }
  | { readonly kind: 'truncate'; readonly size: number }
  | { readonly kind: 'sync' | 'delete' };

type Operation = Change & { readonly file: string };

/** Everything that was done to the files, and when somebody was told that something is saved. */
export class DiskLog {
  readonly operations: Operation[] = [];
  private readonly confirmedAt: number[] = [];

  confirm(): void {
    this.confirmedAt.push(this.operations.length);
  }

  /** How often something had been confirmed before the operation with this number. */
  confirmedBefore(at: number): number {
    return this.confirmedAt.filter((length) => length <= at).length;
  }
}

/**
 * What becomes of the changes since the last sync: none or all of them reach the disk, all but the
 * last sector, or a random choice of sectors, with the number as its seed.
 */
export type Fate = 'none' | 'all' | 'torn' | number;

interface PowerCut {
  readonly at: number;
  readonly fate: Fate;
  readonly confirmed: number;
  /** As the cut has left them. */
  readonly files: Files;
}

/** Cuts the power at every point of the log. Cuts that leave the same files are made once. */
export function* everyPowerCut(log: DiskLog, fates: readonly Fate[]): Generator<PowerCut> {
  const disk = new Disk();
  const seen = new Set<string>();
  for (const [at, next] of [...log.operations, null].entries()) {
    const confirmed = log.confirmedBefore(at);
    for (const fate of fates) {
      const survivors = disk.survivors(at, fate);
      const result = [disk.syncs, confirmed, ...survivors].join();
      if (!seen.has(result)) yield { at, fate, confirmed, files: disk.filesWith(survivors) };
      seen.add(result);
    }
    if (next) disk.follow(next);
  }
}

class Disk {
  syncs = 0;
  private readonly safe: Files = new Map();
  private unsynced: readonly Operation[] = [];

  follow(operation: Operation): void {
    this.unsynced = [...this.unsynced, ...sectorsOf(operation)];
    if (operation.kind === 'write' || operation.kind === 'truncate') return;
    const isSettled = ({ file }: Operation) => file === operation.file;
    for (const change of this.unsynced.filter(isSettled)) apply(this.safe, change);
    this.unsynced = this.unsynced.filter((change) => !isSettled(change));
    this.syncs++;
  }

  /** The places in `unsynced` of the changes that reach the disk all the same. */
  survivors(at: number, fate: Fate): readonly number[] {
    const all = [...this.unsynced.keys()];
    if (fate === 'none') return [];
    if (fate === 'all') return all;
    if (fate === 'torn') return all.slice(0, -1);
    const hash = createHash('shake256', { outputLength: all.length + 1 });
    // The first number is the share that survives: some cuts lose little, others nearly all.
    const [share = 0, ...random] = hash.update(`${at} ${fate}`).digest();
    return all.filter((place) => (random[place] ?? 0) < share);
  }

  filesWith(survivors: readonly number[]): Files {
    const files = copyOf(this.safe);
    for (const place of survivors) apply(files, this.unsynced[place] as Operation);
    return files;
  }
}

/** A disk writes whole sectors; of a longer write any of them may be missing. */
const sector = 512;

function sectorsOf(operation: Operation): readonly Operation[] {
  if (operation.kind !== 'write') return [operation];
  const { at, bytes } = operation;
  const parts: Operation[] = [];
  for (let from = 0, to = 0; from < bytes.length; from = to) {
    to = from + sector - ((at + from) % sector);
    parts.push({ ...operation, at: at + from, bytes: bytes.subarray(from, to) });
  }
  return parts;
}

const copyOf = (files: Files): Files =>
  new Map(Array.from(files, ([name, bytes]) => [name, new Uint8Array(bytes)]));

export function apply(files: Files, operation: Operation): void {
  const { kind, file } = operation;
  const bytes = files.get(file) ?? new Uint8Array();
  if (kind === 'delete') files.delete(file);
  if (kind === 'truncate') files.set(file, bytes.slice(0, operation.size));
  if (kind === 'write') {
    const target = grown(bytes, operation.at + operation.bytes.length);
    target.set(operation.bytes, operation.at);
    files.set(file, target);
  }
}

/** Keeps spare room behind the bytes, or every appended page would copy the whole file. */
function grown(bytes: Uint8Array<ArrayBuffer>, size: number): Uint8Array<ArrayBuffer> {
  const length = Math.max(size, bytes.length);
  if (length <= bytes.buffer.byteLength) return new Uint8Array(bytes.buffer, 0, length);
  const larger = new Uint8Array(size + 65_536);
  larger.set(bytes);
  return larger.subarray(0, size);
}
