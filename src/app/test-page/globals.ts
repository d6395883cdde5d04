import { BrowserErrorCaptureEnum, Window } from 'happy-dom';

import { deviceClock } from '../../core/platform/clock';

// A page in Node, for `openScreen`. It has to be there before React is loaded. What Node has by itself
// stays, as the server runs in the same process; only events must be those of the page.

const page = new Window({
  url: 'http://velunkora.test/',
  width: 390,
  height: 844,
  settings: {
    device: { prefersReducedMotion: 'reduce' },
    errorCapture: BrowserErrorCaptureEnum.disabled,
  },
});

/** Sixty pictures a second, by the clock that the test holds. */
const nextFrame = (draw: FrameRequestCallback) =>
  deviceClock.after(1000 / 60, () => draw(deviceClock.now()));

const frames = new Map<number, () => void>();
let lastFrame = 0;

const missing = {
  window: globalThis,
  visualViewport: null,
  requestAnimationFrame(draw: FrameRequestCallback) {
    frames.set(++lastFrame, nextFrame(draw));
    return lastFrame;
  },
  cancelAnimationFrame: (frame: number) => frames.get(frame)?.(),
};

const { Event, CustomEvent, navigator } = page;
const own = Object.fromEntries(
  Object.getOwnPropertyNames(page)
    .filter((name) => !(name in globalThis))
    .map((name) => [name, page[name as keyof typeof page]]),
);
for (const [name, value] of Object.entries({ ...own, Event, CustomEvent, navigator, ...missing })) {
  Object.defineProperty(globalThis, name, { value, configurable: true, writable: true });
}

// React complains of elements that are newer than this page.
Object.defineProperty(HTMLUnknownElement.prototype, Symbol.toStringTag, { value: 'HTMLElement' });

// Nothing moves here, nothing has a size, and there is no layer above the page.
Object.assign(Element.prototype, {
  getAnimations: () => [],
  showPopover: () => {},
  hidePopover: () => {},
});
Object.assign(SVGElement.prototype, { clientWidth: 0, clientHeight: 0 });
