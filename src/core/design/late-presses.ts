import { eachFrame } from './motion/frames';

/** So long a second press may come after the first (ms). */
const quickPress = 400;

/** A finger never stands quite still (px). */
const trembling = 10;

const pressable = 'button, a, label, input, textarea, [data-pressable]';

/** What opens over the page would take a press on what lies below for one beside it, and close. */
const neverCovered = 'dialog, [popovertarget]';

interface Standing {
  readonly thing: HTMLElement | null;
  /** What a press on it would do, as far as one can tell. */
  readonly meaning: string;
}

/** Where the finger was last, what stands there now, and since when. */
class LastPress {
  private place: PointerEvent | null = null;
  private isDown = false;
  private known: Standing = { thing: null, meaning: '' };
  /** By the clock of the events: a busy page hears of a press late. */
  private since = -Infinity;
  private lateSince = -Infinity;
  private cover: Animation | undefined;
  /** What a press was meant for that came in time, but met the cover: that goes only with the next picture. */
  private missed: HTMLElement | null = null;
  private stop = () => {};

  /** It landed on what had only just come there. */
  get isLate(): boolean {
    return performance.now() < this.lateSince + quickPress;
  }

  begin(press: PointerEvent): void {
    this.place = press;
    this.look(press.timeStamp, -Infinity);
    const isLate = press.timeStamp < this.since + quickPress;
    this.lateSince = isLate ? performance.now() : -Infinity;
    const { thing } = this.known;
    this.missed = isLate || thing?.contains(press.target as Node) ? null : thing;
    this.isDown = true;
  }

  /** A finger's click looks anew for what lies below, a mouse's goes to what was met. */
  judge(press: MouseEvent): void {
    if (this.isLate) return swallow(press);
    const { missed } = this;
    this.missed = null;
    if (!missed || missed.contains(press.target as Node)) return;
    swallow(press);
    missed.focus({ preventScroll: true });
    missed.dispatchEvent(new PointerEvent(press.type, press));
  }

  end({ clientX, clientY }: PointerEvent): void {
    const { place } = this;
    this.isDown = false;
    if (!place) return;
    const way = Math.hypot(clientX - place.clientX, clientY - place.clientY);
    if (way > trembling) return this.forget();
    // What is under the finger is what is pressed, also when its words have changed meanwhile.
    const now = this.standingAt(place);
    if (now.thing === this.known.thing) this.known = now;
    this.follow();
  }

  forget(): void {
    this.place = null;
    this.missed = null;
    this.isDown = false;
    this.cover?.cancel();
    this.stop();
  }

  /** What comes may still be on its way there. */
  follow(): void {
    if (!this.place || this.isDown) return;
    this.stop();
    this.look();
    this.stop = eachFrame((elapsed) => {
      this.look();
      return elapsed < quickPress;
    });
  }

  look(now = performance.now(), changed = now): void {
    if (!this.place || this.isDown) return;
    const { thing, meaning } = this.known;
    this.known = this.standingAt(this.place);
    if (thing !== this.known.thing || meaning !== this.known.meaning) this.since = changed;
    const end = this.since + quickPress;
    if (end <= now || this.known.thing?.matches(neverCovered)) return;
    // Animations go by the last picture, which is long past on a busy page.
    const rest = Math.max(end - Number(document.timeline.currentTime), 1);
    this.cover = this.known.thing?.animate({ pointerEvents: ['none', 'none'] }, rest);
  }

  private standingAt({ clientX, clientY }: PointerEvent): Standing {
    this.cover?.cancel(); // it would hide what it covers
    const below = document.elementFromPoint(clientX, clientY);
    const button = below?.closest<HTMLElement>(pressable);
    if (!button) return { thing: below?.closest('dialog') ?? null, meaning: '' };
    const turn = button.closest<HTMLElement>('[data-turn]')?.dataset.turn;
    const { ariaBusy, ariaExpanded, textContent } = button;
    return { thing: button, meaning: [turn, ariaBusy, ariaExpanded, textContent].join(' ') };
  }
}

const last = new LastPress();

/**
 * A press is meant for what stood there when the finger began to move: whatever comes to the place of the
 * last press takes none for a moment, so that two quick ones are one. Keys and screen readers never wait.
 * A button that stays while it comes to mean the next thing says so by `data-turn`; one that has done its work,
 * or opened something, is known by what it tells screen readers.
 */
export function ignoreLatePresses(): void {
  addEventListener('pointerdown', (press) => last.begin(press), true);
  addEventListener('mousedown', (press) => last.isLate && press.preventDefault(), true); // the focus stays
  addEventListener('click', (press) => press.detail > 0 && last.judge(press), true);
  addEventListener('pointerup', (press) => last.end(press), true);
  addEventListener('pointercancel', () => last.forget(), true); // the finger scrolls
  // A word that changes is in its place at once: a clock must not keep the page busy.
  const areWords = ({ type }: MutationRecord) => type === 'characterData';
  new MutationObserver((changes) =>
    changes.every(areWords) ? last.look() : last.follow(),
  ).observe(document.body, {
    subtree: true,
    childList: true,
    characterData: true,
    attributeFilter: ['data-turn', 'aria-busy', 'aria-expanded'],
  });
}

function swallow(press: Event): void {
  press.preventDefault();
  press.stopPropagation();
}

/** For what is closed by a press beside it. */
export const isLatePress = (): boolean => last.isLate;
