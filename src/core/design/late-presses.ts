import { deviceClock } from '../platform/clock';
import type { Duration } from '../records/time';
import { eachFrame } from './motion/frames';

/** So long a second press may come after the first (ms). */
const quickPress = 400;

/** A finger never stands quite still (px). */
const trembling = 10;

const pressable = 'button, a, label, input, textarea, [data-pressable]';

/** Where the finger was last, what stands there now, and since when. */
class LastPress {
  private place: PointerEvent | null = null;
  private thing: Element | null = null;
  private meaning = '';
  private since = 0;
  private wasLate = false;
  private cover: Animation | undefined;
  private stop = () => {};

  /** It landed on what had only just come there. */
  get isLate(): boolean {
    return this.wasLate && this.rest > 0;
  }

  begin(press: PointerEvent): void {
    this.place = press;
    this.look(0);
    this.wasLate = this.rest > 0;
    this.follow();
  }

  end({ clientX, clientY }: PointerEvent): void {
    const { place } = this;
    const way = place && Math.hypot(clientX - place.clientX, clientY - place.clientY);
    if (way && way > trembling) this.forget();
  }

  forget(): void {
    this.place = null;
    this.cover?.cancel();
    this.stop();
  }

  /** What comes may still be on its way there. */
  follow(): void {
    if (!this.place) return;
    this.stop();
    this.look();
    this.stop = eachFrame((elapsed) => {
      this.look();
      return elapsed < quickPress;
    });
  }

  /** So long what stands there is too new to be meant. */
  private get rest(): Duration {
    return this.since + quickPress - deviceClock.now();
  }

  private look(now = deviceClock.now()): void {
    if (!this.place) return;
    this.cover?.cancel(); // it would hide what it covers
    const { clientX, clientY } = this.place;
    const below = document.elementFromPoint(clientX, clientY);
    const button = below?.closest(pressable) ?? null;
    const thing = button ?? below?.closest('dialog') ?? null;
    const meaning = button ? meaningOf(button) : '';
    if (thing !== this.thing || meaning !== this.meaning) this.since = now;
    Object.assign(this, { thing, meaning });
    const { rest } = this;
    if (rest > 0) this.cover = button?.animate({ pointerEvents: ['none', 'none'] }, rest);
  }
}

const meaningOf = (button: Element) =>
  `${button.closest<HTMLElement>('[data-turn]')?.dataset.turn} ${button.textContent}`;

const last = new LastPress();

/**
 * A press is meant for what stood there when the finger began to move: whatever comes to the place of the
 * last press takes none for a moment, so that two quick ones are one. Keys and screen readers never wait.
 * A button that stays while it comes to mean the next thing says so by `data-turn`.
 */
export function ignoreLatePresses(): void {
  addEventListener('pointerdown', (press) => last.begin(press), true);
  addEventListener('mousedown', (press) => last.isLate && press.preventDefault(), true); // the focus stays
  addEventListener('pointerup', (press) => last.end(press), true);
  addEventListener('pointercancel', () => last.forget(), true); // the finger scrolls
  new MutationObserver(() => last.follow()).observe(document.body, {
    subtree: true,
    childList: true,
    characterData: true,
    attributeFilter: ['data-turn'],
  });
}

/** For what is closed by a press beside it. */
export const isLatePress = (): boolean => last.isLate;
