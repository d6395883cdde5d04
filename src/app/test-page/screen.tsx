import { format } from 'node:util';

import type { AriaRole } from 'react';
import { createRoot } from 'react-dom/client';
import { vi } from 'vitest';

import type { TestLearner } from '../../core/account/test-learner';
import { deviceClock } from '../../core/platform/clock';
import { Level, onLogRecord } from '../../core/platform/log';
import { Application, openedAt, type Opened } from './application';
import { tab } from './globals';
import {
  frontOf,
  isCalled,
  nameOf,
  nearest,
  reachable,
  roleOf,
  says,
  textOf,
  type Words,
} from './read';
import { canBeFilled, canBePressed, fill, isResting, press, pressKey, pullDown } from './touch';

interface Which {
  /** Where several are called the same: the one that stands with this text. */
  readonly beside?: Words;
}

/** How long the learner waits for something, and how often they look (ms, by their own clock). */
const patience = 10_000;
const step = 100;

/** A screen of the application, and what a learner does on it. `openScreen` makes one. */
export class OpenScreen {
  private readonly router;
  private readonly page = document.createElement('div');
  private readonly faults: unknown[] = [];
  private leave: (() => void) | null;

  constructor(
    private readonly learner: TestLearner,
    opened: Opened,
  ) {
    const { location } = opened;
    const { container, device } = learner;
    const spies = [
      vi.spyOn(deviceClock, 'now').mockImplementation(() => device.clock.now()),
      vi.spyOn(deviceClock, 'after').mockImplementation((...what) => device.clock.after(...what)),
      vi.spyOn(console, 'error').mockImplementation((...what) => this.note(what)),
    ];
    const stopListening = onLogRecord(({ level, message, error }) => {
      if (level >= Level.severe) this.note([error, message]);
    });
    tab.clear(); // what lies before is no business of this screen
    const release = container.subscribe(openedAt(location), () => {});
    this.router = container.read(openedAt(location));
    document.body.append(this.page);
    const root = createRoot(this.page);
    root.render(<Application container={container} {...opened} />);
    this.leave = () => {
      root.unmount();
      release();
      stopListening();
      this.page.remove();
      for (const spy of spies) spy.mockRestore();
    };
  }

  /** Where the learner is now. */
  get location(): string {
    return this.router.location;
  }

  /** All that can be read: in the sheet or dialog that is open, else on the page. */
  get text(): string {
    return textOf(frontOf(this.page));
  }

  /** The names of all things of one kind, from top to bottom. */
  names(role: AriaRole): readonly string[] {
    return this.all((one) => roleOf(one) === role).map(nameOf);
  }

  /** The thing of this kind and name, to look at its state. */
  readonly find = vi.defineHelper((role: AriaRole, name: Words, which?: Which) =>
    this.only(name, (one) => roleOf(one) === role, which),
  );

  /** What the field of this name holds. */
  readonly value = vi.defineHelper((name: Words) => {
    const field = this.only(name, canBeFilled);
    return (field as HTMLInputElement).value;
  });

  /** Presses the button, link or choice of this name. */
  readonly press = vi.defineHelper(async (name: Words, which?: Which) => {
    press(await this.ready(name, canBePressed, which));
    await this.pass();
  });

  /** Writes into the field of this name, in place of what it held. */
  readonly fill = vi.defineHelper(async (name: Words, text: string, which?: Which) => {
    fill(await this.ready(name, canBeFilled, which), text);
    await this.pass();
  });

  /** Presses a key where the focus is. */
  readonly key = vi.defineHelper(async (key: string) => {
    pressKey(key);
    await this.pass();
  });

  /** Pulls the page down, so that it is read anew. */
  readonly pull = vi.defineHelper(async () => {
    pullDown(this.only(/./, (one) => one.matches('h1')));
    await this.pass();
  });

  /** Opens another place on top, as from the menus; `back` returns. */
  readonly visit = vi.defineHelper(async (location: string) => {
    void this.router.push(location);
    await this.pass();
  });

  /** Presses the back button of the device. */
  readonly back = vi.defineHelper(async () => {
    history.back();
    await this.pass();
  });

  /** Waits until this can be read. */
  readonly see = vi.defineHelper((words: Words) =>
    this.until(() => says(this.text, words) || this.fail(`${quoted(words)} is not there`)),
  );

  /** Waits until this can no longer be read. */
  readonly gone = vi.defineHelper((words: Words) =>
    this.until(() => !says(this.text, words) || this.fail(`${quoted(words)} is still there`)),
  );

  /** Lets time pass, and all happen that follows from it. */
  readonly pass = vi.defineHelper(async (time = step) => {
    await this.learner.device.clock.pass(time);
    for (const fault of this.faults.splice(0)) throw fault;
  });

  async close(): Promise<void> {
    if (!this.leave) return;
    this.leave();
    this.leave = null;
    await this.pass();
  }

  private all(isMeant: (element: Element) => boolean): readonly Element[] {
    return reachable(frontOf(this.page)).filter(isMeant);
  }

  private only(name: Words, isMeant: (element: Element) => boolean, which?: Which): HTMLElement {
    const called = this.all((one) => isMeant(one) && isCalled(one, name));
    const [found, another] = which?.beside ? nearest(called, which.beside) : called;
    if (!found) return this.fail(`${quoted(name)} is not there`);
    if (another) return this.fail(`${quoted(name)} is there more than once`);
    return found as HTMLElement;
  }

  private ready(name: Words, isMeant: (element: Element) => boolean, which?: Which) {
    return this.until(() => {
      const found = this.only(name, isMeant, which);
      return isResting(found) ? this.fail(`${quoted(name)} cannot be used now`) : found;
    });
  }

  private async until<T>(look: () => T): Promise<T> {
    for (let waited = 0; waited < patience; waited += step) {
      try {
        return look();
      } catch {
        await this.pass(step);
      }
    }
    return look();
  }

  private fail(why: string): never {
    const things = this.all((one) => canBePressed(one) || canBeFilled(one));
    const list = things.map((one) => `\n  ${roleOf(one)} ${quoted(nameOf(one))}`);
    throw new Error(`${why}. At ${this.location} there is:\n\n${this.text}\n${list.join('')}`);
  }

  private note(what: readonly unknown[]): void {
    this.faults.push(what.find((one) => one instanceof Error) ?? new Error(format(...what)));
  }
}

const quoted = (words: Words): string => (typeof words === 'string' ? `"${words}"` : `${words}`);
