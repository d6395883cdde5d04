import './base.css';
import { useEffect, useState } from 'react';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { page, userEvent } from 'vitest/browser';

import { Container } from '../state/container';
import { ProviderScope } from '../state/react';
import { Button } from './components/button';
import { ignoreLatePresses } from './late-presses';
import { Modal } from './overlay/modal';
import { quickly } from './test-presses';

const pressed: string[] = [];
const place = { position: 'absolute', inset: '100px 0 auto', height: 60 } as const;

/** One thing after the other, all in one place. */
function Steps({ names, turns = false }: { names: readonly string[]; turns?: boolean }) {
  const [step, setStep] = useState(0);
  const go = (name: string) => {
    pressed.push(name);
    setStep(step + 1);
  };
  const name = names[step] ?? 'End';
  if (name === 'Question') {
    return (
      <ProviderScope container={new Container()}>
        <Modal label={name} className={undefined} onClose={() => go('beside the question')}>
          <input aria-label="Answer" />
        </Modal>
      </ProviderScope>
    );
  }
  return (
    <div data-turn={turns ? step : undefined}>
      <input aria-label="Field" />
      <button type="button" style={place} onClick={() => go(name)}>
        {name}
      </button>
    </div>
  );
}

/** Waits until it can be pressed. */
const press = (name: string) => page.getByRole('button', { name }).click();
/** Without a look at what is there by now. */
const pressAgain = () =>
  userEvent.click(document.body, { position: { x: 200, y: 130 }, force: true });

beforeAll(ignoreLatePresses);
beforeEach(() => void pressed.splice(0));

test.each([
  ['what has taken the place of the first', ['Check', 'Next'], false, ['Check']],
  ['the same button, card after card', ['Good', 'Good'], false, ['Good', 'Good']],
  ['the same button, which now leads past another step', ['Go on', 'Go on'], true, ['Go on']],
  ['the page beside a question that has just opened', ['Leave', 'Question'], false, ['Leave']],
])('a second press lands on %s', async (_, names, turns, expected) => {
  await render(<Steps names={names} turns={turns} />);
  await quickly(async () => {
    await press(names[0] ?? '');
    await pressAgain();
  });
  expect(pressed).toEqual(expected);
});

/** As quick as a server on the same machine. */
function Download() {
  const [busy, setBusy] = useState(false);
  const run = async () => {
    pressed.push('Download');
    setBusy(true);
    await new Promise((resolve) => setTimeout(resolve, 20));
    setBusy(false);
  };
  return (
    <Button busy={busy} style={place} onTap={() => void run()}>
      Download
    </Button>
  );
}

test('a button that has done its work does not do it again', async () => {
  await render(<Download />);
  await quickly(async () => {
    await press('Download');
    await expect.element(page.getByRole('button')).toHaveAttribute('aria-busy', 'false');
    await pressAgain();
  });
  expect(pressed).toEqual(['Download']);
});

test('what has come can be pressed after a moment, and by keys at once', async () => {
  await render(<Steps names={['Check', 'Next', 'Open', 'Close']} />);
  await press('Check');
  await press('Next');
  page.getByRole('button', { name: 'Open' }).element().focus();
  await userEvent.keyboard('{Enter}');
  expect(pressed).toEqual(['Check', 'Next', 'Open']);
});

test('what has come can be pressed after a moment, also where no picture was drawn since', async () => {
  vi.spyOn(Element.prototype, 'animate').mockImplementation(function (this: Element, ...how) {
    const cover = new Animation(new KeyframeEffect(this, ...how));
    cover.pause();
    return cover;
  });
  await render(<Steps names={['Check', 'Next']} />);
  await press('Check');
  await new Promise((resolve) => setTimeout(resolve, 1000));
  await pressAgain();
  vi.restoreAllMocks();
  expect(pressed).toEqual(['Check', 'Next']);
});

test('a late press leaves the focus where it is', async () => {
  await render(<Steps names={['Write again', 'Check']} />);
  const field = page.getByLabelText('Field').element() as HTMLElement;
  await quickly(async () => {
    await press('Write again');
    field.focus();
    await pressAgain();
  });
  expect(document.activeElement).toBe(field);
});

function Clock() {
  const [time, setTime] = useState(0);
  useEffect(() => {
    const timer = setInterval(() => setTime((last) => last + 1), 50);
    return () => clearInterval(timer);
  }, []);
  return <p role="timer">{time}</p>;
}

test('a clock that runs does not keep the page busy after a press', async () => {
  await render(
    <>
      <Steps names={['Check', 'Next']} />
      <Clock />
    </>,
  );
  const time = () => Number(page.getByRole('timer').element().textContent);
  await press('Check');
  const start = time();
  await expect.poll(time).toBeGreaterThan(start + 12); // what the press began is over
  const frames = vi.spyOn(window, 'requestAnimationFrame');
  await expect.poll(time).toBeGreaterThan(start + 18);
  expect(frames).not.toHaveBeenCalled();
  frames.mockRestore();
});
