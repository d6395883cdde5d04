import { BrowserErrorCaptureEnum, Window } from 'happy-dom';

import { deviceClock } from '../../core/platform/clock';
import { PageHistory } from './history';
import { popovers } from './popovers';

// A page in Node, for `openScreen`. It has to be there before React is loaded. What Node has by itself
// stays, as the server runs in the same process.

const page = new Window({
  url: 'http://velunkora.test/',
  width: 390,
  height: 844,
  settings: {
    device: { prefersReducedMotion: 'reduce' },
    errorCapture: BrowserErrorCaptureEnum.disabled,
  },
});

/** These are the page's all the same: each newer Node has more of them, but never all that belong together. */
const ofThePage = /Event$|Storage$|^(FormData|[Nn]avigator|WebSocket)$/;

/** Sixty pictures a second, by the clock that the test holds. */
const nextFrame = (draw: FrameRequestCallback) =>
  deviceClock.after(1000 / 60, () => draw(deviceClock.now()));

const frames = new Map<number, () => void>();
let lastFrame = 0;

/** Not the page's own, which follows every link and download. */
const location = new URL(page.location.href);

export const tab = new PageHistory((address) => (location.href = new URL(address, location).href));

const missing = {
  window: globalThis,
  visualViewport: null,
  location,
  history: tab,
  requestAnimationFrame(draw: FrameRequestCallback) {
    frames.set(++lastFrame, nextFrame(draw));
    return lastFrame;
  },
  cancelAnimationFrame: (frame: number) => frames.get(frame)?.(),
};

const own = Object.fromEntries(
  Object.getOwnPropertyNames(page)
    .filter((name) => !(name in globalThis) || ofThePage.test(name))
    .map((name) => [name, page[name as keyof typeof page]]),
);
for (const [name, value] of Object.entries({ ...own, ...missing })) {
  Object.defineProperty(globalThis, name, { value, configurable: true, writable: true });
}

// React complains of elements that are newer than this page.
Object.defineProperty(HTMLUnknownElement.prototype, Symbol.toStringTag, { value: 'HTMLElement' });

// Nothing moves here, and nothing has a size.
const animate = Reflect.get(Element.prototype, 'animate') as (
  this: Element,
  ...motion: Parameters<Element['animate']>
) => Animation;
Object.assign(Element.prototype, popovers, {
  getAnimations: () => [],
  animate(this: Element, ...motion: Parameters<Element['animate']>) {
    const animation = animate.apply(this, motion);
    animation.finished.catch(() => {}); // in a browser nobody need care that it was cancelled
    return animation;
  },
});
Object.assign(SVGElement.prototype, { clientWidth: 0, clientHeight: 0 });

// Whoever presses something here is a person.
Object.assign(Navigator.prototype, { userActivation: { isActive: true, hasBeenActive: true } });

// React lets parts of a page that come late wait for 300 ms after the last ones, by timers that it takes
// for itself when it is loaded. Here it takes some that do not wait.
const { setTimeout, clearTimeout } = globalThis;
Object.assign(globalThis, { setTimeout: setImmediate, clearTimeout: clearImmediate });

/** Once React is loaded. */
export const returnTimers = () => Object.assign(globalThis, { setTimeout, clearTimeout });
