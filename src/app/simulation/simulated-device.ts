import type { Database } from '../../core/data/database/database';
import { memoryStore, storeOver } from '../../core/data/database/memory-store';
import type { Store } from '../../core/data/database/operations';
import type { Dice } from '../../core/data/database/test-dice';
import { MemoryStorage } from '../../core/platform/memory-storage';
import { TestLines } from '../../core/platform/test-lines';
import type { SimulatedLine } from './simulated-line';
import type { SimulatedClock } from './simulated-time';
import { SimulatedTurns } from './simulated-turns';
import { SimulatedWindow } from './simulated-window';

/** A phone: what it stores stays, while the windows of the application on it come and go. */
export class SimulatedDevice {
  isOnline = true;
  isFull = false;
  /** How often the line ends as soon as a learner can go on without it. */
  tunnels = 0.2;
  windows: readonly SimulatedWindow[] = [];
  readonly store: Store;
  readonly storage = this.limited(new MemoryStorage());
  readonly secrets = new Map<string, string>();
  readonly turns = new SimulatedTurns();
  /** What one window tells, the others hear a moment later. */
  readonly lines = new TestLines((message, told) => queueMicrotask(() => told(message)));

  private constructor(
    readonly name: string,
    readonly db: Database,
    readonly clock: SimulatedClock,
    readonly line: SimulatedLine,
    readonly dice: Dice,
  ) {
    this.store = storeOver(db);
  }

  static async make(
    name: string,
    windows: number,
    clock: SimulatedClock,
    line: SimulatedLine,
    dice: Dice,
  ): Promise<SimulatedDevice> {
    const device = new SimulatedDevice(name, (await memoryStore()).db, clock, line, dice);
    device.windows = Array.from({ length: windows }, () => new SimulatedWindow(device));
    return device;
  }

  /** A full device refuses what it is asked to keep, now and then. */
  get isRefusing(): boolean {
    return this.isFull && this.dice.chance(0.5);
  }

  /** For work that needs a line to begin, and none to be finished. */
  mayEnterTunnel(): void {
    if (this.dice.chance(this.tunnels)) this.setOnline(false);
  }

  /** The system ends windows in the middle of whatever they do, and they are opened again at once. */
  restart(...windows: readonly SimulatedWindow[]): void {
    for (const window of windows) window.end();
    this.windows = this.windows.map((one) =>
      windows.includes(one) ? new SimulatedWindow(this) : one,
    );
  }

  setOnline(isOnline: boolean): void {
    this.isOnline = isOnline;
    for (const window of this.windows) window.noticeNetwork();
  }

  private limited(storage: MemoryStorage): MemoryStorage {
    const { setItem } = storage;
    storage.setItem = (key, text) => {
      const needsRoom = text.length > (storage.getItem(key)?.length ?? 0);
      if (needsRoom && this.isRefusing) throw new Error('The device is full');
      setItem(key, text);
    };
    return storage;
  }

  end(): void {
    for (const window of this.windows) window.end();
    this.db.close();
  }
}
