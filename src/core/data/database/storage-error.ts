/** Why the device's store did not do what it was asked. */
export type StorageProblem =
  /** No space is left on the device. */
  | 'full'
  /** The file is damaged and could not be replaced. */
  | 'damaged'
  /** Another window does not let go of the store. */
  | 'elsewhere'
  /** The browser keeps no files for this page, as in some private windows. */
  | 'unsupported'
  /** Its code is not on the device yet, and there is no connection. */
  | 'absent'
  | 'failed';

export interface StorageFailure {
  readonly problem: StorageProblem;
  readonly text: string;
}

/** What a page gets when an operation fails. Nothing of it has been stored. */
export class StorageError extends Error {
  override readonly name = 'StorageError';
  readonly problem: StorageProblem;

  constructor({ problem, text }: StorageFailure) {
    super(text);
    this.problem = problem;
  }
}

export async function failureOf(error: unknown): Promise<StorageFailure> {
  return { problem: await problemOf(error), text: String(error) };
}

const resultCodes = { readOnly: 8, input: 10, corrupt: 11, full: 13, notDatabase: 26 };

/**
 * Our files can always be written, have one format, and number their rows: anything else is the fault
 * of a byte in the header.
 */
export function isDamage(error: unknown): boolean {
  const { readOnly, corrupt, notDatabase } = resultCodes;
  const isForm = /unsupported file format|no such table: main.sqlite_sequence/.test(String(error));
  return isForm || [readOnly, corrupt, notDatabase].includes(resultCodeOf(error));
}

/** The device is to blame, not what it was asked. */
export const isDeviceFault = (error: unknown): boolean =>
  Object.values(resultCodes).includes(resultCodeOf(error));

async function problemOf(error: unknown): Promise<StorageProblem> {
  if (isDamage(error)) return 'damaged';
  const { name } = error as Partial<Error>;
  if (name === 'TimeoutError' || name === 'NoModificationAllowedError') return 'elsewhere';
  const code = resultCodeOf(error);
  if (code === resultCodes.full || name === 'QuotaExceededError') return 'full';
  if (!(await keepsFiles())) return 'unsupported';
  // SQLite sees a write that the browser refused, but not why.
  return code === resultCodes.input && (await isDeviceFull()) ? 'full' : 'failed';
}

/** An address without https has no way to the files. In a private window Safari and Firefox refuse it. */
async function keepsFiles(): Promise<boolean> {
  try {
    await navigator.storage.getDirectory();
    return true;
  } catch {
    return false;
  }
}

/** SQLite's own number for what went wrong, without its details. */
const resultCodeOf = (error: unknown): number =>
  ((error as { readonly resultCode?: number } | null)?.resultCode ?? 0) & 0xff;

/** For a file that grows the browser sets aside twice its size. */
const step = 4_000_000;

/** Only a file of our own tells: the browser's estimates are made for other purposes. */
async function isDeviceFull(): Promise<boolean> {
  const root = await navigator.storage.getDirectory();
  try {
    const file = await root.getFileHandle('space', { create: true });
    const writer = await file.createWritable();
    await writer.write(new Uint8Array(step));
    await writer.close();
    return false;
  } catch (error) {
    return (error as Partial<Error>).name === 'QuotaExceededError';
  } finally {
    await root.removeEntry('space').catch(() => {});
  }
}
