import type { Database as RawDatabase, Sqlite3Static, WasmPointer } from '@sqlite.org/sqlite-wasm';

import { loadSqlite } from '../sqlite';
import { apply, DiskLog, type Change, type Files } from './simulated-disk';

/** A database of its own, whose files are in memory. Every change SQLite makes to them is logged. */
interface Folder {
  readonly files: Files;
  readonly log: DiskLog;
}
type Place = Folder & { readonly folder: string; readonly file: string };

const database = 'store.sqlite';
const folders = new Map<string, Folder>();
const handles = new Map<WasmPointer, Place>();
const sqlite = await loadSqlite();
const { capi, wasm } = sqlite;
let opened = 0;

export function openRecorded(files: Files = new Map()): {
  readonly raw: RawDatabase;
  readonly log: DiskLog;
} {
  const folder = String(++opened);
  const log = new DiskLog();
  folders.set(folder, { files, log });
  return { raw: new sqlite.oo1.DB(`${folder}/${database}`, 'c', 'recorded'), log };
}

function placeAt(path: WasmPointer): Place {
  const [folder = '', file = ''] = wasm.cstrToJs(path)?.split('/') ?? [];
  // SQLite's own temporary files have no name. They need not outlive a power cut.
  const { files, log } = folders.get(folder) ?? { files: new Map(), log: new DiskLog() };
  return { folder, file, files, log };
}

/** SQLite passes only handles that xOpen has filled in. */
const placeOf = (handle: WasmPointer) => handles.get(handle) as Place;

const bytesOf = ({ files, file }: Place) => files.get(file) ?? new Uint8Array();

function record({ files, file, log }: Place, change: Change): 0 {
  const operation = { ...change, file };
  log.operations.push(operation);
  apply(files, operation);
  return 0;
}

type Methods = NonNullable<Parameters<Sqlite3Static['vfs']['installVfs']>[0]['io']>['methods'];

const fileMethods: Methods = {
  xClose(handle) {
    const { folder, file } = placeOf(handle);
    if (file === database) folders.delete(folder);
    handles.delete(handle);
    return 0;
  },
  xRead(handle, target, length, offset) {
    const bytes = bytesOf(placeOf(handle)).subarray(Number(offset), Number(offset) + length);
    const heap = wasm.heap8u();
    heap.fill(0, target, target + length);
    heap.set(bytes, target);
    return bytes.length < length ? capi.SQLITE_IOERR_SHORT_READ : 0;
  },
  xWrite(handle, source, length, offset) {
    const bytes = wasm.heap8u().slice(source, source + length);
    return record(placeOf(handle), { kind: 'write', at: Number(offset), bytes });
  },
  xTruncate: (handle, size) => record(placeOf(handle), { kind: 'truncate', size: Number(size) }),
  xSync: (handle) => record(placeOf(handle), { kind: 'sync' }),
  xFileSize(handle, result) {
    wasm.poke64(result, bytesOf(placeOf(handle)).length);
    return 0;
  },
  xLock: () => 0,
  xUnlock: () => 0,
  xCheckReservedLock(_handle, result) {
    wasm.poke32(result, 0);
    return 0;
  },
  xFileControl: () => capi.SQLITE_NOTFOUND,
  xDeviceCharacteristics: () => 0,
};

// Without shared memory, like the browser's files: the write-ahead log needs exclusive locking.
const io = Object.assign(new capi.sqlite3_io_methods(), { $iVersion: 1 });
// 4 is the size of a pointer.
const vfs = Object.assign(new capi.sqlite3_vfs(), { $iVersion: 1, $szOsFile: 4, $mxPathname: 64 });

sqlite.vfs.installVfs({
  io: { struct: io, methods: fileMethods },
  vfs: {
    struct: vfs,
    name: 'recorded',
    methods: {
      xOpen(_vfs, path, handle) {
        handles.set(handle, placeAt(path));
        wasm.pokePtr(handle, io.pointer);
        return 0;
      },
      xDelete: (_vfs, path) => record(placeAt(path), { kind: 'delete' }),
      xAccess(_vfs, path, _flags, result) {
        const { files, file } = placeAt(path);
        wasm.poke32(result, Number(files.has(file)));
        return 0;
      },
      xFullPathname: (_vfs, path, length, result) =>
        wasm.cstrncpy(result, path, length) < length ? 0 : capi.SQLITE_CANTOPEN,
      xCurrentTime(_vfs, result) {
        wasm.poke64f(result, 2_440_587.5 + Date.now() / 86_400_000);
        return 0;
      },
    },
  },
});
